#pragma once

#include "game/campaign/enemies/states/EnemyState.h"

namespace Tovak {

// Stands there to be hit: the combat tutorial's enemies.
class DoNothingEnemyState : public EnemyState
{
public:
    using EnemyState::EnemyState;

private:
    void OnDazuDeath() override { stateMachine.ChangeState(EnemyStateType::DISAPPEAR); }
};

} // namespace Tovak
