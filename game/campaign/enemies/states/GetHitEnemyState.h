#pragma once

#include "game/campaign/enemies/states/EnemyState.h"

namespace Tovak {

// Is thrown back by a hit, and flashes.
class GetHitEnemyState : public EnemyState
{
public:
    using EnemyState::EnemyState;
    void OnEnter() override;
    void OnUpdate() override;
    void OnExit() override;

private:
    bool IsDeathblow() const;

    float timer = 0;
    Engine::Vec3 direction{0};
    bool isInCombatTutorial = false;
};

} // namespace Tovak
