/*
 * Runs the dog's state machine by itself, with durations and chances taken from the component's
 * fields. OnStart launches a routine that switches the mover on, registers a state object for each
 * of six state types and, a frame later, sets the initial state. From then on the machine moves by
 * its own updates and by calls of ChangeState. It is disposed of when the component is destroyed.
 */
#include "game/devtools/testscene/DizTestController.h"

#include "engine/animation/Animator.h"
#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "game/campaign/companion/DizMovementController.h"
#include "game/campaign/companion/DizSitToBenchState.h"
#include "game/campaign/companion/DizStayPutState.h"
#include "game/campaign/companion/DizWalkToPropState.h"
#include "game/campaign/companion/DizWalkToRandomPointState.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ServiceProvider.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<DizTestController> registration("DizTestController");
}

void DizTestController::Describe(Fields& f)
{
    f("initialState", initialState)("sitToBenchDurationRange", sitToBenchDurationRange);
    f("stayPutDurationRange", stayPutDurationRange)("chanceToGoToBench", chanceToGoToBench);
    f("getExcitedChance", getExcitedChance)("excitedTimeOffset", excitedTimeOffset);
}

void DizTestController::OnStart()
{
    Service<IEventAggregator>().Subscribe<OnMapStartEventArgs>(this);
    StartRoutine(Begin());
}

Routine DizTestController::Begin()
{
    using Type = DizStateType;
    using ToProp = DizWalkToPropState;
    // The mover must be there, and so must an animator among the children further down, as both
    // are dereferenced without a test.
    auto& mover = *Find<DizMovementController>();
    mover.Activate(true); // which a level does otherwise
    auto& machine = stateMachine;
    // The cry flag is all that tells running to the finish from walking there: both entries use
    // the same class and the same prop type.
    const auto toProp = [&](ToProp::PropType prop, bool cry) {
        return std::make_shared<ToProp>(false, cry, prop, machine, mover);
    };
    machine.Init({{Type::STAY_PUT,
                   std::make_shared<DizStayPutState>(machine, chanceToGoToBench, stayPutDurationRange)},
                  {Type::WALK_TO_RANDOM_POINT, std::make_shared<DizWalkToRandomPointState>(machine, mover)},
                  {Type::WALK_TO_BENCH, toProp(ToProp::PropType::Bench, false)},
                  {Type::WALK_TO_FINISH, toProp(ToProp::PropType::FinishPoint, false)},
                  {Type::RUN_TO_FINISH, toProp(ToProp::PropType::FinishPoint, true)},
                  {Type::SIT_TO_BENCH, std::make_shared<DizSitToBenchState>(
                                           sitToBenchDurationRange, getExcitedChance, excitedTimeOffset,
                                           *FindInChildren<Animator>(), machine)}});
    // The states are registered by now, but the initial one is set only after this wait. A state
    // chosen in the meantime is therefore still followed by the initial one.
    co_await NextFrame();
    stateMachine.SetInitialState(initialState);
}

void DizTestController::ChangeState(DizStateType stateType)
{
    // Asking for the state that is already current does nothing, so a repeated request doesn't
    // start it over.
    if (stateType != GetCurrentState())
        stateMachine.ChangeState(stateType);
}

void DizTestController::OnDestroyed()
{
    // The machine is disposed of only while an event aggregator is still registered; without one
    // this step is left out.
    if (ServiceProvider::FindService<IEventAggregator>())
        stateMachine.Dispose();
}

} // namespace Tovak
