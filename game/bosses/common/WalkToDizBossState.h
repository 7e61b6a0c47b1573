#pragma once

#include "engine/scene/Ref.h"
#include "engine/scene/Trackable.h"
#include "game/core/IState.h"

namespace Tovak {

class BossController;
class BossMovementController;
class IAttackable;
struct OnHitEventArgs;

// After the hero, or after a turret that comes near, until he can strike, or has walked long enough for a
// special attack.
class WalkToDizBossState : public IState, public Engine::Trackable
{
public:
    WalkToDizBossState(BossController& boss, BossMovementController& movementController);
    void OnEnter() override;
    void OnUpdate() override;
    void OnExit() override;

private:
    void SelectMovementType();
    void SelectTarget();
    void GoToTarget();
    void Attack(IAttackable* target, bool isSpecial);
    void OnHit();

    BossController& boss;
    BossMovementController& movementController;
    Engine::Ref<IAttackable> dazuAttackable, currentTarget;
    float delayBetweenGetHit = 0, timer = 0; // hits don't stop him for a while
    bool hitTimerOn = false;
    float walkDuration = 0; // left until a special attack
    float pathTimer = 0;
};

} // namespace Tovak
