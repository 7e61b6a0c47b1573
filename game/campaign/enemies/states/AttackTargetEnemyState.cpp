#include "game/campaign/enemies/states/AttackTargetEnemyState.h"

#include "engine/scene/WhileAlive.h"
#include "game/combat/attack/EnemyAttackController.h"

namespace Tovak {

void AttackTargetEnemyState::OnEnter()
{
    EnemyState::OnEnter();
    target = stateMachine.GetBlackboardValue<Engine::Ref<IAttackable>>(EnemyKeys::CurrentTarget);
    Attack();
}

void AttackTargetEnemyState::Attack()
{
    enemy.Attacks().Attack(target.Get(), WhileAlive(*this, &AttackTargetEnemyState::OnAttackCompleted));
}

void AttackTargetEnemyState::OnAttackCompleted()
{
    if (!isActive)
        return;
    if (target && !IsStunned() && enemy.Attacks().CanAttack(target.Get()))
        Attack();
    else
        stateMachine.ChangeState(EnemyStateType::WALK_IN_RANGE);
}

void AttackTargetEnemyState::OnExit()
{
    if (!OnExitOnce())
        return;
    stateMachine.SetBlackBoardValue(EnemyKeys::CurrentTarget, Engine::Ref<IAttackable>());
    enemy.Attacks().StopAttackRoutine();
}

} // namespace Tovak
