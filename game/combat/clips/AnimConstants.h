#pragma once

// The names that animators, attack clips and the code which drives them share.
namespace Tovak::AnimConstants {

// Parameters and states of the animators
inline constexpr const char* ATTACK = "Attack"; // trigger
inline constexpr const char* MELEE = "Melee";
inline constexpr const char* RANGED = "Ranged";
inline constexpr const char* COMBO = "Combo"; // the step, from 0
inline constexpr const char* IS_ATTACK = "IsAttack";
inline constexpr const char* LOCOMOTION = "Locomotion"; // state
inline constexpr const char* EXIT_ATTACK = "ExitAttack";
inline constexpr const char* DASH = "IsDash";        // trigger
inline constexpr const char* EXIT_DASH = "ExitDash"; // trigger
inline constexpr const char* ATTACK_SPEED = "AttackSpeed";
inline constexpr const char* HARD_EXIT_ANIM = "HardExit";
inline constexpr const char* THROW = "Throw"; // trigger, and the throw's clip
inline constexpr const char* ON_THROW = "OnThrow";
inline constexpr const char* DEATH = "Death";
inline constexpr const char* ON_DAMAGE = "OnDamage";
inline constexpr const char* VERTICAL_AXIS = "Vertical_Axis"; // metres per second
inline constexpr const char* TAUNT = "Taunt";                 // trigger
inline constexpr const char* TAUNT_INDEX = "TauntIndex";
inline constexpr const char* FIRE_STATE = "Fire";
inline constexpr const char* ATTACK_RANGED = "AttackRanged";
inline constexpr const char* HEAVY_ATTACK = "HeavyAttack"; // trigger

// Layers of the hero's animators
inline constexpr int LOCOMOTION_RANGED_BASE_LAYER_INDEX = 1;
inline constexpr int RANGED_RUN_LAYER_INDEX = 2;
inline constexpr int ATTACK_RANGED_LAYER_INDEX = 3;
inline constexpr int THROW_LAYER_INDEX = 4;

// Attack clips
inline constexpr const char* UNARMED_01 = "Unarmed_01";
inline constexpr const char* UNARMED_02 = "Unarmed_02";
inline constexpr const char* UNARMED_03 = "Unarmed_03";
inline constexpr const char* UNARMED_04 = "Unarmed_04";
inline constexpr const char* MELEE_01 = "Melee_01";
inline constexpr const char* MELEE_02 = "Melee_02";
inline constexpr const char* MELEE_03 = "Melee_03";
inline constexpr const char* MELEE_04 = "Melee_04";
inline constexpr const char* DASH_01 = "Dash_01";
inline constexpr const char* PISTOL_01 = "Pistol_01";
inline constexpr const char* PISTOL_02 = "Pistol_02";
inline constexpr const char* RIFLE_01 = "Rifle_01";
inline constexpr const char* RIFLE_02 = "Rifle_02";
inline constexpr const char* ROCKET_01 = "Rocket_01";
inline constexpr const char* ROCKET_02 = "Rocket_02";
inline constexpr const char* SHOTGUN_01 = "Shotgun_01";
inline constexpr const char* SHOTGUN_02 = "Shotgun_02";

// Events of the clips
inline constexpr const char* ANIM_NAME_ON_APPLY_ATTACK = "OnApplyAttack";
inline constexpr const char* ANIM_NAME_ON_SHOOT = "OnShoot";
inline constexpr const char* ANIM_NAME_ON_EXIT_LOOKAT = "OnExitLookAt"; // the shooter may turn again

} // namespace Tovak::AnimConstants
