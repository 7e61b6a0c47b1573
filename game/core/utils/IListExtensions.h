/*
 * Adds searching, picking, removing and shuffling to std::vector as free templates. Searches start
 * at the front, compare with == or ask a condition, and take the first match. A search or pick
 * that finds nothing answers with -1, false or T{} and does not throw, while the functions that
 * take an index expect one within the list. Random choices draw from the world's generator, so
 * they need a running world.
 */
#pragma once

#include "engine/scene/World.h"

#include <algorithm>
#include <utility>
#include <vector>

// Small operations on lists. An "empty" element is a T{}: none, for pointers and references.
namespace Tovak::Multiplayer::IListExtensions {

template <class T> int IndexOf(const std::vector<T>& list, const T& item)
{
    const auto found = std::find(list.begin(), list.end(), item);
    return found == list.end() ? -1 : static_cast<int>(found - list.begin());
}
template <class T> bool Contains(const std::vector<T>& list, const T& item)
{
    return IndexOf(list, item) >= 0;
}
template <class T> void AddUnique(std::vector<T>& list, const T& item)
{
    if (!Contains(list, item))
        list.push_back(item);
}
// Empties every element; their number stays.
template <class T> void Clear(std::vector<T>& list)
{
    std::fill(list.begin(), list.end(), T{});
}
// The result is a copy, and a T{} may also be a match that is itself empty.
template <class T, class Condition> T Find(const std::vector<T>& list, Condition condition)
{
    const auto found = std::find_if(list.begin(), list.end(), condition);
    return found == list.end() ? T{} : *found;
}
template <class T> T GetRandom(const std::vector<T>& list)
{
    if (list.empty())
        return T{};
    // The upper bound is exclusive: three elements draw from 0 to 2.
    return list[static_cast<size_t>(Engine::World::Get().GetRandom().Int(0, static_cast<int>(list.size())))];
}
template <class T> size_t SafeCount(const std::vector<T>* list) // 0 for no list
{
    return list ? list->size() : 0;
}
template <class T> T LastOrDefault(const std::vector<T>& list)
{
    return list.empty() ? T{} : list.back();
}
template <class T> T PopLast(std::vector<T>& list)
{
    if (list.empty())
        return T{};
    // Moved out first, as pop_back destroys the element.
    T last = std::move(list.back());
    list.pop_back();
    return last;
}

// Takes an element out at once, at the price of the list's order.
template <class T> void RemoveAtBySwap(std::vector<T>& list, size_t index)
{
    // Taking index 1 out of A, B, C, D leaves A, D, C: no other elements move.
    std::swap(list.at(index), list.back());
    list.pop_back();
}
template <class T, class Condition> bool RemoveFirstBySwap(std::vector<T>& list, Condition condition)
{
    const auto found = std::find_if(list.begin(), list.end(), condition);
    if (found == list.end())
        return false;
    RemoveAtBySwap(list, static_cast<size_t>(found - list.begin()));
    return true;
}
template <class T> bool RemoveBySwap(std::vector<T>& list, const T& item)
{
    // item may refer into the list, since the search is over before elements move.
    return RemoveFirstBySwap(list, [&item](const T& other) { return other == item; });
}

template <class T> bool Replace(std::vector<T>& list, const T& item, T replacement)
{
    const int index = IndexOf(list, item);
    // Later elements equal to item stay as they are.
    if (index >= 0)
        list[static_cast<size_t>(index)] = std::move(replacement);
    return index >= 0;
}
template <class T> void Swap(std::vector<T>& list, size_t indexA, size_t indexB)
{
    std::swap(list.at(indexA), list.at(indexB));
}
// Leaves no element in its place.
template <class T> void Shuffle(std::vector<T>& list)
{
    // Each step swaps an element with one strictly before it: for three elements i is 2 and then
    // 1, and Int(0, i) leaves out i itself. If i could be drawn, an element might stay where it
    // was. A list of one or none is left as it is.
    for (size_t i = list.size(); i-- > 1;)
        std::swap(list[i],
                  list[static_cast<size_t>(Engine::World::Get().GetRandom().Int(0, static_cast<int>(i)))]);
}

} // namespace Tovak::Multiplayer::IListExtensions
