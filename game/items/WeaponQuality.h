#pragma once

namespace Tovak {

// The rarity of weapons and boxes.
enum class WeaponQuality
{
    COMMON,
    RARE,
    EPIC,
    ROYAL,
    GRAND,
    ULTIMATE,
    ANY
};

} // namespace Tovak
