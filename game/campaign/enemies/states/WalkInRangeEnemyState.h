#pragma once

#include "game/campaign/enemies/states/EnemyState.h"

namespace Tovak {

// Goes after the hero, or a turret that comes near, until it can strike or grows tired.
class WalkInRangeEnemyState : public EnemyState
{
public:
    using EnemyState::EnemyState;
    void OnEnter() override;
    void OnUpdate() override;
    void OnExit() override;

private:
    void ChooseTarget();
    void FollowTarget();

    std::shared_ptr<TurretTargets> turrets;
    Engine::Ref<IAttackable> currentTarget;
    bool turretDetected = false; // for the rest of its life
    float walkDuration = 0, walkTimer = 0;
    float timer = 0; // since the way was last looked for
};

} // namespace Tovak
