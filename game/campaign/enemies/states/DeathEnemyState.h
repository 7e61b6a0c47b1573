#pragma once

#include "game/campaign/enemies/states/EnemyState.h"

namespace Tovak {

// Falls, lies there for a while, pops off and goes back to its pool.
class DeathEnemyState : public EnemyState, public ISubscriber<OnSubMapWinConditionReached>
{
public:
    using EnemyState::EnemyState;
    using EnemyState::Handler;
    void OnEnter() override;
    void OnUpdate() override;
    void OnExit() override;
    void Dispose() override;
    void Handler(const void* sender, const OnSubMapWinConditionReached& e) override;

private:
    void OnDazuDeath() override {}

    float timer = 0;
    Engine::Vec3 force{0};
    bool pushFinished = false, isPopOff = false;
};

} // namespace Tovak
