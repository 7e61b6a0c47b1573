/*
 * Walks the dog to a tracked WalkToPoint, or to the map root's position if there is none, in both
 * cases by way of the nearest walkable ground. Unlike the move, the wait for play to begin is not
 * tied to entry and exit: it lasts from the constructor to Dispose.
 */
#include "game/campaign/companion/DizWalkToMiddleState.h"

#include "engine/log/Log.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/companion/DizMovementController.h"
#include "game/campaign/maps/MapRoot.h"
#include "game/campaign/maps/WalkableGround.h"
#include "game/campaign/markers/WalkToPoint.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ITracker.h"
#include "game/core/ServiceProvider.h"

namespace Tovak {

DizWalkToMiddleState::DizWalkToMiddleState(DizMovementController& mover,
                                           StateMachine<DizStateType>& stateMachine)
    : mover(mover), stateMachine(stateMachine)
{
    Service<IEventAggregator>().Subscribe<OnMapStarPlayEventArgs>(this);
}

void DizWalkToMiddleState::Dispose()
{
    Service<IEventAggregator>().Unsubscribe<OnMapStarPlayEventArgs>(this);
}

void DizWalkToMiddleState::OnEnter()
{
    const WalkToPoint* const place = Service<ITracker<WalkToPoint>>().GetRandom();
    const auto ground = WalkableGround::Nearest(
        place ? place->GetWorldPosition()
              : Service<IMapsManagerService>().GetCurrentMapRoot().GetWorldPosition());
    if (ground)
        mover->GoToPoint(*ground, {});
    else
        Engine::Log::Info("Can't Find Start Point, Diz");
}

void DizWalkToMiddleState::OnExit()
{
    // Ends the walk, so that it does not go on under the next state.
    mover->StopMoveRoutine();
}

void DizWalkToMiddleState::Handler(const void*, const OnMapStarPlayEventArgs& e)
{
    // At a boss he keeps the state that OnSubMapStart gave him.
    if (!e.IsBossSubMap)
        stateMachine.ChangeState(DizStateType::WALK_TO_RANDOM_POINT);
}

} // namespace Tovak
