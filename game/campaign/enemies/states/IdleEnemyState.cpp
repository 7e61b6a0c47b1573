#include "game/campaign/enemies/states/IdleEnemyState.h"

#include "game/combat/attack/EnemyAttackController.h"

namespace Tovak {

void IdleEnemyState::OnEnter()
{
    EnemyState::OnEnter();
    duration = Draw(enemy.idleDurationRange);
    timer = 0;
}

void IdleEnemyState::OnUpdate()
{
    if (IsStunned())
        return;
    const Engine::Ref<IAttackable> hero = Hero();
    if ((timer += Delta()) > duration)
        stateMachine.ChangeState(EnemyStateType::WALK_IN_RANGE);
    else if (hero && enemy.Attacks().CanAttack(hero.Get())) {
        stateMachine.SetBlackBoardValue(EnemyKeys::CurrentTarget, hero);
        stateMachine.ChangeState(EnemyStateType::ATTACK);
    }
}

} // namespace Tovak
