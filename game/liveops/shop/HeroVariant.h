#pragma once

#include "game/core/utils/IListExtensions.h"

#include <cstdint>

namespace Tovak {

uint16_t EquippedHeroGuid(); // 0 without one

// What a hero is offered in place of something that he may not be able to wear: a drawn one that fits him.
// After a hundred misses he gets whatever comes.
template <class T, class Fits> T DrawFitting(const std::vector<T>& others, const Fits& fits)
{
    for (int attempt = 0; attempt < 100; ++attempt)
        if (T drawn = Multiplayer::IListExtensions::GetRandom(others); fits(drawn))
            return drawn;
    return Multiplayer::IListExtensions::GetRandom(others);
}

} // namespace Tovak
