#pragma once

#include "engine/scene/Ref.h"
#include "game/campaign/companion/DizState.h"

namespace Tovak {

class DizMovementController;

// He was whistled for, and keeps at his master's heels for a while.
class DizRunToDazuState : public DizState
{
public:
    DizRunToDazuState(bool run, float whistleDuration, StateMachine<DizStateType>& stateMachine,
                      DizMovementController& mover);
    void OnEnter() override;
    void OnUpdate() override;

private:
    bool HearsWhistles() const override { return false; }

    const bool run;
    const float whistleDuration; // seconds
    Engine::Ref<DizMovementController> mover;
    bool hasReached = false;
    float timer = 0, updateTimer = 0;
};

} // namespace Tovak
