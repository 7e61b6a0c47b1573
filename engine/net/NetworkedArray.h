#pragma once

#include "engine/net/Networked.h"

#include <array>

namespace Engine {

// A fixed number of values, each in words of its own. Indexes wrap round, so that it serves as a ring:
//   hits.Set(hitCount++, hit);
template <class T, size_t N> class NetworkedArray : public NetworkedProperty
{
    static constexpr size_t Stride = InWords<T>::Count;

public:
    NetworkedArray(NetworkBehaviour* owner, const char* name, ChangeCallback changed = {})
        : NetworkedProperty(owner, name, N * Stride, changed)
    {
    }

    static constexpr size_t Size() { return N; }
    T operator[](size_t index) const { return InWords<T>::Read(Words() + index % N * Stride); }
    void Set(size_t index, T value) { InWords<T>::Write(Words() + index % N * Stride, value); }
    void Fill(T value)
    {
        for (size_t i = 0; i < N; ++i)
            Set(i, value);
    }
    std::array<T, N> All() const
    {
        std::array<T, N> all;
        for (size_t i = 0; i < N; ++i)
            all[i] = (*this)[i];
        return all;
    }
    Engine::Between<T> Between(size_t index) const
    {
        const auto shown = FindShown();
        const size_t at = index % N * Stride;
        return {InWords<T>::Read(shown.from + at), InWords<T>::Read(shown.to + at), shown.alpha,
                shown.fromTick, shown.toTick};
    }
};

} // namespace Engine
