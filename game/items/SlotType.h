#pragma once

namespace Tovak {

// The kind of an inventory slot and of an owned item.
enum class SlotType
{
    EMPTY,
    WEAPON,
    EQUIPABLE,
    SKILL,
    SKIN,
    HERO,
    CURRENCY
};

} // namespace Tovak
