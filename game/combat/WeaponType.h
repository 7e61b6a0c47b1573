#pragma once

namespace Tovak {

// Which way of attacking a weapon takes.
enum class WeaponType
{
    UNARMED,
    MELEE,
    RANGED
};

} // namespace Tovak
