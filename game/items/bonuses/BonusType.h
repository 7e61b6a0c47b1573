#pragma once

#include <cstdint>

namespace Tovak {

// The stats that a bonus can change. Content, effects and matches know them by number.
enum class BonusType : uint8_t
{
    NONE,
    MELEE,
    PISTOL,
    RIFLE,
    SHOTGUN,
    ROCKET,
    HP,
    HP_ADD,
    SPEED,
    ATTACK_SPEED,
    DAMAGE_REDUCTION,
    WEAPON_RANGE,
    DAMAGE,
    EFFECTS_DURATION,
    RELOAD,
    MAX_START_AMMO,
    EXPERIENCE,
    WHISTLE_COOLDOWN,
    CRITICAL_CHANCE,
    CRITICAL,
    SKIIL_CD,
    ENV_DROP_MIN,
    ENV_DROP_MAX,
    ENV_DROP_CHANCE,
    DOLLAR_DROP
};

} // namespace Tovak
