#pragma once

#include "engine/animation/Curve.h"
#include "game/campaign/enemies/EnemyBaseController.h"

#include <memory>

namespace Engine {
class AudioSource;
class FeedbackSequence;
} // namespace Engine

namespace Tovak {

enum class ChickenSubStateType
{
    CHARGE,
    FLY_TO_TARGET,
    EXPLODE
};

using ChickenSubStateMachine = StateMachine<ChickenSubStateType>;

// Which part of its attack a chicken is in.
struct AttackSubStateArgs
{
    ChickenSubStateType SubStateType = ChickenSubStateType::CHARGE;
    Engine::Ref<IAttackable> CurrentTarget;
};

struct ChargeArgs
{
    bool ChargeFinished = false;
};

namespace ChickenKeys {

inline constexpr const char* ChargeArgs = "ChargeArgs";           // std::shared_ptr<ChargeArgs>
inline constexpr const char* ExplodeInstant = "ExplodeInstant";   // bool: it was shot down
inline constexpr const char* AtkSubStateArgs = "AtkSubStateArgs"; // std::shared_ptr<AttackSubStateArgs>
inline constexpr const char* DoDamageOnDeath = "DoDamageOnDeath"; // bool

} // namespace ChickenKeys

// How a chicken attacks: figures of its template.
struct ChickenAttack
{
    float flightSpeed = 14;    // metres per second
    Engine::Curve flightCurve; // height above the target over the flight
    Engine::Ref<Engine::FeedbackSequence> onExplosionFeedbacks;
    float maxExplosionRange = 2.5f;
    Engine::Ref<Engine::AudioSource> animAudioSource; // silent once it has arrived
    bool doDamageOnDeath = false;
};

// A part of the attack. `machine` is the attack's own.
class ChickenSubState : public IState
{
public:
    ChickenSubState(EnemyBaseController& chicken, const ChickenAttack& attack,
                    ChickenSubStateMachine& machine, std::shared_ptr<AttackSubStateArgs> subStateArgs)
        : chicken(chicken), attack(attack), machine(machine), subStateArgs(std::move(subStateArgs))
    {
    }

protected:
    Engine::Ref<IAttackable> Target() const
    {
        return machine.GetBlackboardValue<Engine::Ref<IAttackable>>(EnemyKeys::CurrentTarget);
    }

    EnemyBaseController& chicken;
    const ChickenAttack& attack;
    ChickenSubStateMachine& machine;
    std::shared_ptr<AttackSubStateArgs> subStateArgs;
};

// Swells and glows: one had better run now.
class ChargeEnemyState : public ChickenSubState
{
public:
    using ChickenSubState::ChickenSubState;
    void OnEnter() override;
    void OnUpdate() override;
};

class FlyToTargetEnemyState : public ChickenSubState
{
public:
    using ChickenSubState::ChickenSubState;
    void OnEnter() override;
    void OnUpdate() override;
    void OnExit() override;

private:
    float totalDistance = 0;
};

class ExplodeEnemyState : public ChickenSubState
{
public:
    using ChickenSubState::ChickenSubState;
    void OnEnter() override;
    void OnUpdate() override;
    void OnExit() override;

private:
    float timer = 0;
};

} // namespace Tovak
