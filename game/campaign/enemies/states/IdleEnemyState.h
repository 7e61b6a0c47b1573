#pragma once

#include "game/campaign/enemies/states/EnemyState.h"

namespace Tovak {

// Catches its breath, but strikes a hero who comes too near. Also where a stunned enemy sways.
class IdleEnemyState : public EnemyState
{
public:
    using EnemyState::EnemyState;
    void OnEnter() override;
    void OnUpdate() override;

private:
    float duration = 0, timer = 0;
};

} // namespace Tovak
