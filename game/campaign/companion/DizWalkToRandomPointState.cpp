/*
 * Walks the companion to a random wander point and asks for STAY_PUT when he arrives; leaving the
 * state stops the walk.
 */
#include "game/campaign/companion/DizWalkToRandomPointState.h"

#include "engine/log/Log.h"
#include "game/campaign/companion/DizMovementController.h"
#include "game/campaign/markers/WanderPoint.h"
#include "game/core/ITracker.h"
#include "game/core/ServiceProvider.h"

namespace Tovak {

DizWalkToRandomPointState::DizWalkToRandomPointState(StateMachine<DizStateType>& stateMachine,
                                                     DizMovementController& mover)
    : DizState(stateMachine), mover(mover)
{
}

void DizWalkToRandomPointState::OnEnter()
{
    DizState::OnEnter();
    WanderPoint* const point = Service<ITracker<WanderPoint>>().GetRandom();
    // Without a point there is only the log entry, and no walk starts.
    if (!point) {
        Engine::Log::Error("No Wander Points present in the map!");
        return;
    }
    mover->GoToProp(
        *point, false, [this] { stateMachine.ChangeState(DizStateType::STAY_PUT); }, false);
}

void DizWalkToRandomPointState::OnExit()
{
    DizState::OnExit();
    // He may be called away before he arrives, and the walk would otherwise run on under the next
    // state.
    mover->StopMoveRoutine();
}

} // namespace Tovak
