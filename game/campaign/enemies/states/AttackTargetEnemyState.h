#pragma once

#include "game/campaign/enemies/states/EnemyState.h"

namespace Tovak {

// Strikes its target, again and again while it can.
class AttackTargetEnemyState : public EnemyState
{
public:
    using EnemyState::EnemyState;
    void OnEnter() override;
    void OnExit() override;

private:
    void Attack();
    void OnAttackCompleted();

    Engine::Ref<IAttackable> target;
};

} // namespace Tovak
