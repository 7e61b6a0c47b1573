#include "game/campaign/enemies/states/GetHitEnemyState.h"

#include "engine/animation/Animator.h"
#include "engine/navigation/NavAgent.h"
#include "game/campaign/ITutorialService.h"
#include "game/campaign/enemies/EnemyMovementController.h"
#include "game/combat/clips/AnimConstants.h"
#include "game/core/ServiceProvider.h"

namespace Tovak {

void GetHitEnemyState::OnEnter()
{
    EnemyState::OnEnter();
    isInCombatTutorial = !Service<ITutorialService>().CombatTutorialPassed();
    if (IsDeathblow()) {
        stateMachine.ChangeState(EnemyStateType::DEATH);
        return;
    }
    if (enemy.Agent())
        enemy.Agent()->SetEnabled(false);
    timer = 0;
    direction = enemy.PushForce();
    constexpr Engine::NameHash OnDamage = AnimConstants::ON_DAMAGE;
    enemy.GetAnimator().SetTrigger(OnDamage);
    enemy.ShowHit(true);
}

void GetHitEnemyState::OnUpdate()
{
    if (isInCombatTutorial) {
        stateMachine.ChangeState(EnemyStateType::DO_NOTHING);
        return;
    }
    timer += Delta();
    enemy.Movement().Push(direction);
    if (timer >= enemy.hitReactDuration)
        stateMachine.ChangeState(EnemyStateType::WALK_IN_RANGE);
}

void GetHitEnemyState::OnExit()
{
    if (!OnExitOnce())
        return;
    enemy.ShowHit(false);
    if (!IsDeathblow() && enemy.Agent())
        enemy.Agent()->SetEnabled(true);
}

bool GetHitEnemyState::IsDeathblow() const
{
    return stateMachine.GetBlackboardValue<OnHitEventArgs>(EnemyKeys::HitArgs).IsDeathblow;
}

} // namespace Tovak
