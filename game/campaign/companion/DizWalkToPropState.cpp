/*
 * Takes the dog to a bench or to the finish, chosen by propType, with the run and cry flags passed
 * on to the mover. Arrival at a bench changes to SIT_TO_BENCH; arrival at the finish is announced
 * through the aggregator and brings no change of state from here.
 */
#include "game/campaign/companion/DizWalkToPropState.h"

#include "game/campaign/companion/DizMovementController.h"
#include "game/campaign/markers/Bench.h"
#include "game/campaign/markers/FinishPoint.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ITracker.h"
#include "game/core/ServiceProvider.h"

namespace Tovak {

namespace {
// Seconds: the level must not wait for him for ever, wherever he got stuck.
constexpr float LongestWay = 10;
} // namespace

DizWalkToPropState::DizWalkToPropState(bool run, bool cry, PropType propType,
                                       StateMachine<DizStateType>& stateMachine, DizMovementController& mover)
    : DizState(stateMachine), run(run), cry(cry), propType(propType), mover(mover)
{
}

void DizWalkToPropState::OnEnter()
{
    DizState::OnEnter();
    Service<IEventAggregator>().Subscribe<OnSubMapExit>(this);
    propType == PropType::Bench ? GoToBench() : GoToFinish();
}

void DizWalkToPropState::GoToBench()
{
    // With no bench to be found the state is left again from within its own OnEnter, so nothing
    // that relies on being active may follow this call there.
    if (Bench* const bench = Service<ITracker<Bench>>().GetRandom())
        mover->GoToProp(
            *bench, run, [this] { stateMachine.ChangeState(DizStateType::SIT_TO_BENCH); }, cry);
    else
        stateMachine.ChangeState(DizStateType::WALK_TO_RANDOM_POINT);
}

void DizWalkToPropState::GoToFinish()
{
    const auto tellArrival = [this] {
        Service<IEventAggregator>().Invoke(this, OnDizOrDazuReachedFinishPointEventArgs{true});
    };
    if (DizFinishPoint* const finish = Service<ITracker<DizFinishPoint>>().GetRandom())
        mover->GoToProp(*finish, run, tellArrival, cry, LongestWay);
    else // the level waits for him all the same
        mover->GoToPoint(mover->GetTransform().Position(), tellArrival);
}

void DizWalkToPropState::OnExit()
{
    DizState::OnExit();
    Service<IEventAggregator>().Unsubscribe<OnSubMapExit>(this);
    // Stops the move, whose callback could otherwise seat him on a bench from within another
    // state.
    mover->StopMoveRoutine();
}

void DizWalkToPropState::Handler(const void*, const OnSubMapExit&)
{
    if (isActive)
        stateMachine.ChangeState(DizStateType::WALK_TO_FINISH);
}

} // namespace Tovak
