#pragma once

#include "engine/net/Networked.h"

#include <array>

namespace Engine {

// A fixed number of values, each in words of its own. Indexes wrap round, so that it serves as a ring of
// events, which each peer plays once:
//   hits.Set(hitCount++, hit);
//   hits.Replay(hitsPlayed, hitCount, [this](uint16_t hit) { Show(hits[hit]); });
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
    // Calls `play` for each count that is new, as far as its value wasn't overwritten meanwhile. Where a
    // correction took some back `takeBack` hears of them instead, and they may come again.
    template <class Count, class Play, class TakeBack>
    static void Replay(Count& played, Count written, Play play, TakeBack takeBack)
    {
        const auto each = [](Count from, Count until, auto call) {
            if (static_cast<Count>(until - from) > N)
                from = static_cast<Count>(until - N);
            for (; from != until; ++from)
                call(from);
        };
        if (static_cast<std::make_signed_t<Count>>(written - played) >= 0)
            each(played, written, play);
        else
            each(written, played, takeBack);
        played = written;
    }
    template <class Count, class Play> static void Replay(Count& played, Count written, Play play)
    {
        Replay(played, written, play, [](Count) {});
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
