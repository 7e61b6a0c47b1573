#pragma once

#include "engine/content/EnumNames.h"

#include <cstdint>

namespace Tovak {

// Who a unit's countdown belongs to.
enum class TimerHandle : uint8_t
{
    UNDEFINED = 0,
    WEAPON_SLOT_01 = 1,
    WEAPON_SLOT_02,
    WEAPON_SLOT_03,
    WEAPON_SLOT_04,
    WEAPON_SLOT_HEAVY_01 = 5,
    WEAPON_SLOT_HEAVY_02,
    WEAPON_SLOT_HEAVY_03,
    WEAPON_SLOT_HEAVY_04,
    SKILL_01 = 9,
    SKILL_02,
    RELOAD_SLOT_01 = 11,
    RELOAD_SLOT_02,
    RELOAD_SLOT_03,
    RELOAD_SLOT_04,
    DASH = 25,

    // Timed effects
    SHIELD = 50,
    DAMAGE_REDUCTION,
    HEALTH_BASED_DAMAGE,
    ATTACK_DAMAGE,
    SPEED_BONUS,
    SPEED_REDUCTION,
    STUN,
    HEAL,
    HP,

    // Moments of attack clips
    UNARMED_01 = 100,
    UNARMED_02,
    UNARMED_03,
    UNARMED_04,
    UNARMED_11,
    UNARMED_21,
    UNARMED_31,
    UNARMED_41,
    MELEE_01 = 108,
    MELEE_02,
    MELEE_03,
    MELEE_04,
    MELEE_11,
    MELEE_21,
    MELEE_31,
    MELEE_41,
    DASH_01 = 116,
    PISTOL_01 = 117,
    PISTOL_02,
    PISTOL_03,
    RIFLE_01 = 120,
    RIFLE_02,
    RIFLE_03,
    ROCKET_01 = 123,
    ROCKET_02,
    ROCKET_03,
    SHOTGUN_01 = 126,
    SHOTGUN_02,
    SHOTGUN_03,
    THROW_01 = 129,
    THROW_02,

    RESPAWN = 200,
    TURRET_LIFETIME,
    REAPPEAR,
    PRERESPAWN
};

} // namespace Tovak

// Content writes them by name, and there are more of them than of other enumerations.
template <> const std::vector<Engine::EnumName>& Engine::NamesOf<Tovak::TimerHandle>();
