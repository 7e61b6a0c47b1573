#pragma once

#include "engine/net/Networked.h"

#include <optional>
#include <utility>
#include <vector>

namespace Engine {

// Up to N values by key, which every peer walks in the order in which the keys came. A value that is
// replaced keeps its place.
template <class Key, class T, size_t N> class NetworkedTable : public NetworkedProperty
{
    static constexpr size_t KeyWords = InWords<Key>::Count, Stride = KeyWords + InWords<T>::Count;

public:
    NetworkedTable(NetworkBehaviour* owner, const char* name, ChangeCallback changed = {})
        : NetworkedProperty(owner, name, 1 + N * Stride, changed)
    {
    }

    static constexpr size_t Capacity() { return N; }
    size_t Size() const { return std::min<size_t>(*Words(), N); }
    bool Contains(Key key) const { return IndexOf(key) < Size(); }
    std::optional<T> Find(Key key) const
    {
        const size_t index = IndexOf(key);
        return index < Size() ? std::optional<T>(ValueAt(index)) : std::nullopt;
    }
    // False when it is full.
    bool Set(Key key, T value)
    {
        const size_t index = IndexOf(key);
        if (index == N)
            return false;
        if (index == Size())
            *Words() = static_cast<uint32_t>(index + 1);
        InWords<Key>::Write(Place(index), key);
        InWords<T>::Write(Place(index) + KeyWords, value);
        return true;
    }
    bool Remove(Key key)
    {
        const size_t index = IndexOf(key), size = Size();
        if (index == size)
            return false;
        std::memmove(Place(index), Place(index + 1), (size - index - 1) * Stride * 4);
        std::memset(Place(size - 1), 0, Stride * 4);
        *Words() = static_cast<uint32_t>(size - 1);
        return true;
    }
    void Clear() { std::memset(Words(), 0, (1 + N * Stride) * 4); }

    // A copy, so that a loop may change the table.
    std::vector<std::pair<Key, T>> Entries() const
    {
        std::vector<std::pair<Key, T>> entries;
        for (size_t i = 0; i < Size(); ++i)
            entries.emplace_back(KeyAt(i), ValueAt(i));
        return entries;
    }
    Key KeyAt(size_t index) const { return InWords<Key>::Read(Place(index)); }
    T ValueAt(size_t index) const { return InWords<T>::Read(Place(index) + KeyWords); }

private:
    uint32_t* Place(size_t index) const { return Words() + 1 + index * Stride; }
    size_t IndexOf(Key key) const // the size when it isn't there
    {
        size_t index = 0;
        while (index < Size() && !(KeyAt(index) == key))
            ++index;
        return index;
    }
};

} // namespace Engine
