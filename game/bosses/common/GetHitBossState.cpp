#include "game/bosses/common/GetHitBossState.h"

#include "engine/animation/Animator.h"
#include "engine/scene/World.h"
#include "game/bosses/common/BossAttackable.h"
#include "game/bosses/common/BossController.h"

namespace Tovak {

GetHitBossState::GetHitBossState(BossController& boss)
    : boss(boss), hitStopDuration(boss.Health().HitStopDuration())
{
}

void GetHitBossState::OnEnter()
{
    timer = 0;
    boss.Figure().SetTrigger(BossController::GET_HIT);
}

void GetHitBossState::OnUpdate()
{
    timer += boss.GetWorld().GetTime().Delta();
    if (timer >= hitStopDuration)
        boss.Machine().ChangeState(EnemyStateType::WALK_IN_RANGE);
}

void GetHitBossState::OnExit()
{
    boss.Machine().SetBlackBoardValue(BossKeys::HitTimerOn, true);
}

} // namespace Tovak
