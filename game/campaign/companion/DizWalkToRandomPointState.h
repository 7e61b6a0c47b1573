/*
 * Ties one walk to one stay in the state: OnEnter starts it on the mover held here, and OnExit
 * stops it.
 */
#pragma once

#include "engine/scene/Ref.h"
#include "game/campaign/companion/DizState.h"

namespace Tovak {

class DizMovementController;

// He has seen something over there.
class DizWalkToRandomPointState : public DizState
{
public:
    DizWalkToRandomPointState(StateMachine<DizStateType>& stateMachine, DizMovementController& mover);
    void OnEnter() override;
    void OnExit() override;

private:
    Engine::Ref<DizMovementController> mover;
};

} // namespace Tovak
