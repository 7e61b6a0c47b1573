/*
 * Helpers that turn lists of definitions into lookup tables and refuse duplicates. IndexByGuid
 * feeds each item to AddToIndex, and FindIn reads the result. AddNew does the same job for maps
 * with other keys, such as enums or strings.
 */
#pragma once

#include "engine/content/EnumNames.h"

#include <cstdint>
#include <memory>
#include <stdexcept>
#include <string>
#include <unordered_map>

namespace Tovak {

// Definitions by their identity. Building one raises, and names both, when two share it.
template <class T> using GuidIndex = std::unordered_map<uint16_t, std::shared_ptr<T>>;

template <class T> void AddToIndex(GuidIndex<T>& index, const std::shared_ptr<T>& item)
{
    // emplace leaves an existing entry alone and returns it, which is how the message can name
    // both the newcomer and the first owner of the guid.
    const auto [entry, isNew] = index.emplace(item->guid, item);
    if (!isNew)
        throw std::runtime_error(item->Name() + " has the guid " + std::to_string(item->guid) + " of " +
                                 entry->second->Name());
}

template <class T, class List> GuidIndex<T> IndexByGuid(const List& items)
{
    GuidIndex<T> index;
    for (const auto& item : items)
        AddToIndex<T>(index, item);
    return index;
}

// Uses find rather than operator[], which would add an empty entry for each unknown guid and can't
// be called on a const index.
template <class T> std::shared_ptr<T> FindIn(const GuidIndex<T>& index, uint16_t guid)
{
    const auto found = index.find(guid);
    return found == index.end() ? nullptr : found->second;
}

// The same for other keys: raises when the key is there already.
template <class Index, class Key, class Value>
void AddNew(Index& index, const Key& key, const Value& value, const char* what)
{
    if (index.emplace(key, value).second)
        return;
    // Only the branch that fits the key's type is compiled, since std::to_string takes no scoped
    // enum; the last branch needs a key that can be joined to text, such as std::string.
    if constexpr (std::is_enum_v<Key>)
        throw std::runtime_error(std::string(Engine::NameOf(key)) + " has " + what + " twice");
    else if constexpr (std::is_integral_v<Key>)
        throw std::runtime_error("the number " + std::to_string(key) + " has " + what + " twice");
    else
        throw std::runtime_error(key + " is " + what + " twice");
}

} // namespace Tovak
