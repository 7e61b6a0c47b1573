#pragma once

#include "game/campaign/enemies/states/EnemyState.h"

namespace Tovak {

// Leaves, because the fight is over.
class DisappearEnemyState : public EnemyState
{
public:
    using EnemyState::EnemyState;
    void OnEnter() override
    {
        EnemyState::OnEnter();
        enemy.StartDisappear();
    }

private:
    void OnDazuDeath() override {}
};

} // namespace Tovak
