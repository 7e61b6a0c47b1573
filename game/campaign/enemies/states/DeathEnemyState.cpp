#include "game/campaign/enemies/states/DeathEnemyState.h"

#include "engine/animation/Animator.h"
#include "engine/feedback/FeedbackSequence.h"
#include "game/campaign/IInGameManager.h"
#include "game/campaign/enemies/EnemyMovementController.h"
#include "game/combat/clips/AnimConstants.h"
#include "game/combat/targets/EnemyAttackable.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ServiceProvider.h"

namespace Tovak {

void DeathEnemyState::OnEnter()
{
    EnemyState::OnEnter();
    pushFinished = isPopOff = false;
    timer = 0;
    force = enemy.PushForce();
    constexpr Engine::NameHash OnDamage = AnimConstants::ON_DAMAGE, Death = AnimConstants::DEATH;
    enemy.GetAnimator().ResetTrigger(OnDamage);
    enemy.GetAnimator().SetTrigger(Death);
    enemy.GoLimp();
    enemy.ShowHit(true);
    enemy.LeavePaint();
    // The kill may be the last one that the sub-map asks for: then this enemy hears of it right here.
    Service<IEventAggregator>().Subscribe<OnSubMapWinConditionReached>(this);
    Service<IInGameManager>().OnEnemyKill(enemy.Health());
}

void DeathEnemyState::OnUpdate()
{
    timer += Delta();
    if (!pushFinished && timer < enemy.hitReactDuration) {
        enemy.Movement().Push(force);
        return;
    }
    if (!std::exchange(pushFinished, true))
        enemy.ShowHit(false);
    Engine::FeedbackSequence* popOff = enemy.PopOffFeedbacks();
    const float popOffDuration = popOff ? popOff->TotalDuration() : 0;
    if (popOff && timer >= enemy.ragdollDuration - popOffDuration && !std::exchange(isPopOff, true))
        enemy.PopOff();
    if (timer > enemy.ragdollDuration)
        OnExit();
}

void DeathEnemyState::OnExit()
{
    if (!isActive)
        return;
    Dispose();
    enemy.HandBack();
}

void DeathEnemyState::Dispose()
{
    if (!OnExitOnce())
        return;
    if (auto* events = ServiceProvider::FindService<IEventAggregator>())
        events->Unsubscribe<OnSubMapWinConditionReached>(this);
}

void DeathEnemyState::Handler(const void*, const OnSubMapWinConditionReached&)
{
    if (isActive)
        enemy.StartDisappear();
}

} // namespace Tovak
