#pragma once

#include "engine/scene/Ref.h"
#include "game/campaign/companion/DizStateType.h"
#include "game/core/IState.h"
#include "game/core/ISubscriber.h"
#include "game/core/StateMachine.h"
#include "game/core/events/MapEvents.h"

namespace Tovak {

class DizMovementController;

// He comes along to the middle of the sub-map. Whatever he does when play begins there, he then strolls
// off: this state listens as long as its machine stands.
class DizWalkToMiddleState : public IState, public ISubscriber<OnMapStarPlayEventArgs>
{
public:
    DizWalkToMiddleState(DizMovementController& mover, StateMachine<DizStateType>& stateMachine);
    void OnEnter() override;
    void OnExit() override;
    void Dispose() override;
    void Handler(const void* sender, const OnMapStarPlayEventArgs& e) override;

private:
    Engine::Ref<DizMovementController> mover;
    StateMachine<DizStateType>& stateMachine;
};

} // namespace Tovak
