#pragma once

#include <cstdint>

namespace Tovak {

// Where a unit's bonuses come from.
enum class BonusSource : uint8_t
{
    INVENTORY, // what it wears, its hero included
    UPGRADES,
    TEMP // timed effects
};

} // namespace Tovak
