#pragma once

#include "game/campaign/enemies/states/EnemyState.h"

namespace Tovak {

// Strolls about once the hero is dead.
class WanderEnemyState : public EnemyState
{
public:
    using EnemyState::EnemyState;
    void OnEnter() override;
    void OnExit() override;

private:
    void OnDazuDeath() override {}
    void GoSomewhere();
};

} // namespace Tovak
