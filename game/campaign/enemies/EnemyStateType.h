#pragma once

#include "engine/scene/Ref.h"
#include "game/core/StateMachine.h"

namespace Tovak {

class IAttackable;

// What enemies and bosses can be about.
enum class EnemyStateType
{
    WALK_IN_RANGE,
    ATTACK,
    GET_HIT,
    WANDER,
    DEATH,
    IDLE,
    IDLE_INFINITE, // bosses only
    DISAPPEAR,
    DO_NOTHING
};

using EnemyStateMachine = StateMachine<EnemyStateType>;
using TurretTargets = std::vector<Engine::Ref<IAttackable>>;

// What the states of one unit share on its blackboard.
namespace EnemyKeys {

inline constexpr const char* HitArgs = "Hit_Args";              // OnHitEventArgs, of the last hit
inline constexpr const char* StunArgs = "Stun_Args";            // std::shared_ptr<StunArgs>
inline constexpr const char* DazuAttackable = "DazuAttackable"; // Ref<IAttackable>
inline constexpr const char* Turrets = "Turrets"; // std::shared_ptr<TurretTargets>, always today's
inline constexpr const char* CurrentTarget = "CurrentTarget"; // Ref<IAttackable>, or none
inline constexpr const char* IsBossMap = "IsBossMap";         // bool

} // namespace EnemyKeys

} // namespace Tovak
