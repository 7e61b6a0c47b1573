#include "game/bosses/common/BossDeathState.h"

#include "engine/animation/Animator.h"
#include "game/bosses/common/BossAttackController.h"
#include "game/combat/clips/AnimConstants.h"
#include "game/core/CoroutinesHandler.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/core/events/CombatEvents.h"

namespace Tovak {

BossDeathState::BossDeathState(CoroutinesHandler& coroutinesHandler, float deathDelay,
                               Engine::Animator& animator, BossAttackController& attackController)
    : coroutinesHandler(coroutinesHandler), deathDelay(deathDelay), animator(animator),
      attackController(attackController)
{
}

void BossDeathState::OnEnter()
{
    animator->SetTrigger(AnimConstants::DEATH);
    attackController->StopAttackRoutine();
    attackController->OnBossDeath();
    coroutinesHandler->StartRoutine(DeathDelayRoutine());
}

Engine::Routine BossDeathState::DeathDelayRoutine()
{
    co_await Engine::Seconds(deathDelay);
    Service<IEventAggregator>().Invoke(this, OnBossDeathEventArgs());
}

} // namespace Tovak
