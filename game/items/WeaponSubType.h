#pragma once

namespace Tovak {

// The finer kind of a weapon: it decides ammunition, animations and statistics.
enum class WeaponSubType
{
    UNARMED,
    MELEE,
    PISTOL,
    RIFLE,
    SHOTGUN,
    ROCKET,
    LOG,
    NONE,
    ANY,
    THROWABLE,
    DASH,
    TURRET
};

} // namespace Tovak
