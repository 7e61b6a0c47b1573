#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Ref.h"
#include "game/core/IState.h"

namespace Tovak {

class BossController;
class IAttackable;

// One attack, and what each boss lets follow. Hits don't interrupt it.
class AttackBossState : public IState
{
public:
    // How long he walks after a special attack, in seconds from … to.
    AttackBossState(BossController& boss, Engine::Vec2 walkDurationRange);
    void OnEnter() override;
    void OnExit() override;

protected:
    // After a blow of his weapon, of which there were so many in this stay, while he is still here.
    virtual void OnShortRangeAttackFinished(int normalAttacksCount) = 0;

    // False when there was none to begin.
    bool StartSpecialAttack(IAttackable* available);
    bool StartShortRangeAttack(IAttackable* target);
    // On the hero if he is in reach, else on the first turret that is.
    bool StartFollowUp();
    void WalkOn();

    BossController& boss;
    const Engine::Vec2 walkDurationRange;

private:
    void OnShortRangeAttack();
    void OnSpecialAttackFinished();

    bool isActive = false;
    int normalAttacksCount = 0;
    Engine::Ref<IAttackable> target;
};

} // namespace Tovak
