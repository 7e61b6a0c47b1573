#include "game/campaign/enemies/chicken/ChickenSubStates.h"

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/navigation/NavAgent.h"
#include "engine/scene/World.h"
#include "game/campaign/IInGameManager.h"
#include "game/combat/attack/EnemyAttackController.h"
#include "game/combat/targets/EnemyAttackable.h"
#include "game/core/ITracker.h"
#include "game/core/ServiceProvider.h"

using namespace Engine;

namespace Tovak {

void ChargeEnemyState::OnEnter()
{
    subStateArgs->SubStateType = ChickenSubStateType::CHARGE;
    chicken.GetAnimator().SetTrigger("Charge");
}

void ChargeEnemyState::OnUpdate()
{
    if (machine.GetBlackboardValue<std::shared_ptr<ChargeArgs>>(ChickenKeys::ChargeArgs)->ChargeFinished)
        machine.ChangeState(ChickenSubStateType::FLY_TO_TARGET);
}

void FlyToTargetEnemyState::OnEnter()
{
    chicken.Agent()->SetEnabled(false);
    subStateArgs->SubStateType = ChickenSubStateType::FLY_TO_TARGET;
    chicken.GetAnimator().SetTrigger("Fly");
    const Ref<IAttackable> target = Target();
    totalDistance = target ? Distance(target->GetWorldPosition(), chicken.GetTransform().Position()) : 0;
}

void FlyToTargetEnemyState::OnUpdate()
{
    const Ref<IAttackable> target = Target();
    if (!target) { // a turret that is gone
        machine.ChangeState(ChickenSubStateType::EXPLODE);
        return;
    }
    Engine::Transform& transform = chicken.GetTransform();
    const Vec3 goal = target->GetWorldPosition(), position = transform.Position();
    transform.LookAt(goal);
    const float distance = Distance(goal, position);
    const float progress = totalDistance > 0 ? (totalDistance - distance) / totalDistance : 0;
    const float step = attack.flightSpeed * chicken.GetWorld().GetTime().Delta();
    transform.SetPosition(MoveTowards(position, goal + Up * attack.flightCurve(progress), step));
    if (distance < attack.maxExplosionRange)
        machine.ChangeState(ChickenSubStateType::EXPLODE);
}

void FlyToTargetEnemyState::OnExit()
{
    chicken.Agent()->SetEnabled(true);
    if (attack.animAudioSource)
        attack.animAudioSource->Stop();
}

void ExplodeEnemyState::OnEnter()
{
    EnemyAttackable& health = chicken.Health();
    health.StopTracking();
    subStateArgs->SubStateType = ChickenSubStateType::EXPLODE;
    health.SetIsDead(true);
    timer = 0;
    chicken.GetAnimator().SetTrigger("Explode");
    if (attack.onExplosionFeedbacks)
        attack.onExplosionFeedbacks->Play();
    chicken.Hide(true);
    const bool wasShotDown = machine.GetBlackboardValue<bool>(ChickenKeys::ExplodeInstant);
    // Its target is looked up first: a kill may end the sub-map.
    const Ref<IAttackable> target = Target();
    auto& level = Service<IInGameManager>();
    if (wasShotDown)
        level.OnEnemyKill(health);
    else
        level.OnEnemyKillItSelf();
    if (target && (!wasShotDown || machine.GetBlackboardValue<bool>(ChickenKeys::DoDamageOnDeath)))
        chicken.Attacks().AttackTargetInstant(*target);
}

void ExplodeEnemyState::OnUpdate()
{
    if (timer > chicken.ragdollDuration) {
        chicken.Hide(false);
        chicken.HandBack();
        return;
    }
    timer += chicken.GetWorld().GetTime().Delta();
}

void ExplodeEnemyState::OnExit()
{
    chicken.Hide(false);
}

} // namespace Tovak
