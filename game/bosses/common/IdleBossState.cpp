#include "game/bosses/common/IdleBossState.h"

#include "engine/animation/Animator.h"
#include "engine/scene/World.h"
#include "game/bosses/common/BossAttackable.h"
#include "game/bosses/common/BossController.h"
#include "game/campaign/units/BaseMovementController.h"

namespace Tovak {

IdleBossState::IdleBossState(BossController& boss, BaseMovementController& movementController,
                             Engine::Vec2 idleDurationRange)
    : boss(boss), movementController(movementController), idleDurationRange(idleDurationRange)
{
}

void IdleBossState::OnEnter()
{
    movementController.PlayIdleClip();
    boss.Health().OnHit().Add(this, &IdleBossState::OnHit);
    delayBetweenGetHitReaction = boss.Machine().GetBlackboardValue<float>(BossKeys::DelayBetweenGetHit);
    timer = 0;
    duration = boss.GetWorld().GetRandom().Float(idleDurationRange.x, idleDurationRange.y);
}

void IdleBossState::OnUpdate()
{
    const float seconds = boss.GetWorld().GetTime().Delta();
    if (getHitTimerOn) {
        getHitTimer += seconds;
        getHitTimerOn = getHitTimer < delayBetweenGetHitReaction;
    }
    if (duration <= 0)
        return;
    timer += seconds;
    if (timer > duration)
        boss.Machine().ChangeState(EnemyStateType::WALK_IN_RANGE);
}

void IdleBossState::OnHit()
{
    if (getHitTimerOn)
        return;
    getHitTimerOn = true;
    getHitTimer = 0;
    boss.Figure().SetTrigger(BossController::GET_HIT);
}

void IdleBossState::OnExit()
{
    movementController.StopIdleClip();
    boss.Health().OnHit().Remove(this, &IdleBossState::OnHit);
}

} // namespace Tovak
