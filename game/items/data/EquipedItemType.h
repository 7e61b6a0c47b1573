#pragma once

namespace Tovak {

// The category of an owned item: for equip slots, slot pictures and conversion.
enum class EquipedItemType
{
    WEAPON,
    COLLAR,
    TOY,
    TREAT,
    GROOMING,
    SKILL,
    NONE,
    HAT,
    COSTUME,
    WEAPON_COMMON,
    WEAPON_RARE,
    WEAPON_EPIC
};

} // namespace Tovak
