#pragma once

#include "engine/content/Fields.h"

#include <algorithm>
#include <initializer_list>
#include <string>
#include <vector>

namespace Tovak {

// How far a level lies between the first (0) and the last of so many levels: 0…1.
inline float LevelShare(int level, int levels)
{
    return levels > 1 ? Engine::Clamp01(static_cast<float>(level) / static_cast<float>(levels - 1)) : 0;
}

// Single precision all the way: prices and damage are rounded from it.
inline float OnCurve(float first, float last, float share)
{
    const float grown = (last - first) * share;
    return first + grown;
}

// A level beyond either end costs what that end does.
inline int PriceAt(const std::vector<int>& prices, int level, int levels)
{
    return prices.at(static_cast<size_t>(std::clamp(level, 0, std::max(levels - 1, 0))));
}

// Each list of prices must reach to the last level.
inline void CheckPrices(Engine::Fields& f, int levels,
                        std::initializer_list<std::pair<const char*, const std::vector<int>*>> lists)
{
    for (const auto& [key, prices] : lists)
        f.Check(levels > 0 && prices->size() >= static_cast<size_t>(levels), key,
                "a price for each of the " + std::to_string(levels) + " levels");
}

} // namespace Tovak
