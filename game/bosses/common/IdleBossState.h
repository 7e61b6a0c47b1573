#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Trackable.h"
#include "game/core/IState.h"

namespace Tovak {

class BossController;
class BaseMovementController;

// He stands about for a while, or, with a range of nothing, for good. Hits make him flinch, no more.
class IdleBossState : public IState, public Engine::Trackable
{
public:
    IdleBossState(BossController& boss, BaseMovementController& movementController,
                  Engine::Vec2 idleDurationRange); // seconds, from … to
    void OnEnter() override;
    void OnUpdate() override;
    void OnExit() override;

private:
    void OnHit();

    BossController& boss;
    BaseMovementController& movementController;
    const Engine::Vec2 idleDurationRange;
    float timer = 0, duration = 0;
    float getHitTimer = 0, delayBetweenGetHitReaction = 0;
    bool getHitTimerOn = false;
};

} // namespace Tovak
