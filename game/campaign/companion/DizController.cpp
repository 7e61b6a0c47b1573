/*
 * Turns level events into the dog's behaviour. OnStart finds his components and subscribes; the
 * end of each load puts him at a start point and picks one of two modes: the home state for hub
 * and tutorial, or a freshly built state machine for other maps. That machine waits until
 * OnSubMapStart switches mover and agent on and enters the first state, after which OnUpdate
 * drives it until OnMapAboutToExit ends it. Two flags, isActive and isHome, decide which mode is
 * updated, and home is left when the next load starts.
 */
#include "game/campaign/companion/DizController.h"

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/Sound.h"
#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/navigation/NavAgent.h"
#include "engine/visual/Particles.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/companion/DizAtHomeState.h"
#include "game/campaign/companion/DizCannonState.h"
#include "game/campaign/companion/DizMovementController.h"
#include "game/campaign/companion/DizRunToDazuState.h"
#include "game/campaign/companion/DizSitToBenchState.h"
#include "game/campaign/companion/DizStayPutState.h"
#include "game/campaign/companion/DizWalkToBossMapInnerPointState.h"
#include "game/campaign/companion/DizWalkToMiddleState.h"
#include "game/campaign/companion/DizWalkToPropState.h"
#include "game/campaign/companion/DizWalkToRandomPointState.h"
#include "game/campaign/markers/StartPoint.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ITracker.h"
#include "game/core/ServiceProvider.h"
#include "game/items/bonuses/IBonusManager.h"
#include "game/items/progress/IUpgradesService.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<DizController> registration("DizController");
}

DizController::~DizController() = default;

void DizController::Describe(Fields& f)
{
    f("initialState", initialState)("sitToBenchDurationRange", sitToBenchDurationRange);
    f("stayPutDurationRange", stayPutDurationRange)("chanceToGoToBench", chanceToGoToBench);
    f("getExcitedChance", getExcitedChance)("excitedTimeOffset", excitedTimeOffset);
    f("runToWhistleDuration", runToWhistleDuration)("audioSource", audioSource)("pantClip", pantClip);
    f("baseCircle", baseCircle)("stayPutWhistleDurationRange", stayPutWhistleDurationRange);
    f("landingVFX", landingVFX)("shrinkFeedbacks", shrinkFeedbacks)("growFeedbacks", growFeedbacks);
}

void DizController::OnStart()
{
    auto& events = Service<IEventAggregator>();
    events.Subscribe<OnMapStartEventArgs>(this);
    events.Subscribe<OnMapAboutToExit>(this);
    events.Subscribe<OnStartLoadSequenceEventArgs>(this);
    events.Subscribe<OnMapReplayEventArgs>(this);
    events.Subscribe<OnLoadAboutToFinishEventArgs>(this);
    events.Subscribe<OnSubMapStart>(this);
    events.Subscribe<OnDizAndDazuStartedMovingToCannonEventArgs>(this);
    agent = Find<NavAgent>();
    animator = FindInChildren<Animator>();
    movementController = Find<DizMovementController>();
    movementController->Activate(false);
    // Made once and kept for later visits; audioSource is dereferenced here, so content must have
    // set it by now.
    home = std::make_shared<DizAtHomeState>(*this, *audioSource, pantClip);
}

void DizController::OnUpdate()
{
    // The state machine goes first: while a sub-map is active, home gets no update even if isHome
    // is set.
    if (isActive)
        stateMachine->Update();
    else if (isHome)
        home->OnUpdate();
}

void DizController::OnDestroyed()
{
    // States such as DizWalkToMiddleState unsubscribe through the aggregator when disposed, so
    // without one Dispose has to be skipped.
    if (ServiceProvider::FindService<IEventAggregator>()) // none when the game ends
        stateMachine->Dispose();
}

void DizController::ResetComponents()
{
    for (IResetable* component : Object().FindAll<IResetable>())
        component->_Reset();
}

void DizController::BuildStateMachine()
{
    using Type = DizStateType;
    using ToProp = DizWalkToPropState;
    // The states take a plain reference to the machine, so it has to exist before they do, and a
    // new machine comes with new states.
    stateMachine = std::make_shared<StateMachine<DizStateType>>();
    auto& machine = *stateMachine;
    auto& mover = *movementController;
    const DizCannonState::Effects effects{shrinkFeedbacks, growFeedbacks, landingVFX};
    // ToProp takes run first and cry second, so the bench gets a calm walk. One class may serve
    // two types: DizStayPutState is built twice, by default with a shorter range for the wait
    // after a whistle.
    machine.Init(
        {{Type::WALK_TO_FINISH,
          std::make_shared<ToProp>(true, false, ToProp::PropType::FinishPoint, machine, mover)},
         {Type::RUN_TO_FINISH,
          std::make_shared<ToProp>(false, true, ToProp::PropType::FinishPoint, machine, mover)},
         {Type::WALK_TO_BENCH,
          std::make_shared<ToProp>(false, false, ToProp::PropType::Bench, machine, mover)},
         {Type::WALK_TO_RANDOM_POINT, std::make_shared<DizWalkToRandomPointState>(machine, mover)},
         {Type::STAY_PUT,
          std::make_shared<DizStayPutState>(machine, chanceToGoToBench, stayPutDurationRange)},
         {Type::SIT_TO_BENCH, std::make_shared<DizSitToBenchState>(sitToBenchDurationRange, getExcitedChance,
                                                                   excitedTimeOffset, *animator, machine)},
         {Type::WALK_TO_MIDDLE, std::make_shared<DizWalkToMiddleState>(mover, machine)},
         {Type::RUN_TO_WHISTLE_POINT,
          std::make_shared<DizRunToDazuState>(true, runToWhistleDuration, machine, mover)},
         {Type::STAY_PUT_WHISTLE,
          std::make_shared<DizStayPutState>(machine, chanceToGoToBench, stayPutWhistleDurationRange)},
         {Type::WALK_TO_BOSS_MAP_INNER_POINT, std::make_shared<DizWalkToBossMapInnerPointState>(mover)},
         {Type::CANNON, std::make_shared<DizCannonState>(*this, mover, effects)}});
}

void DizController::Handler(const void*, const OnMapStartEventArgs&)
{
    Find<IBonusManager>()->SetBonus(BonusSource::UPGRADES,
                                    Service<IUpgradesService>().GetBonus(EffectTarget::DIZ));
    agent->SetEnabled(false);
}

void DizController::Handler(const void*, const OnMapAboutToExit&)
{
    // The state leaves first, while mover and agent still work, because exits such as
    // DizWalkToPropState's call StopMoveRoutine on the mover.
    stateMachine->OnExit();
    audioSource->Stop();
    movementController->Activate(false);
    agent->SetEnabled(false);
    isActive = false;
}

void DizController::Handler(const void*, const OnStartLoadSequenceEventArgs&)
{
    // The exchange clears the flag as it tests it, so home is left once however often this event
    // comes.
    if (std::exchange(isHome, false))
        home->OnExit();
}

void DizController::Handler(const void*, const OnMapReplayEventArgs&)
{
    agent->SetEnabled(false);
}

void DizController::Handler(const void*, const OnLoadAboutToFinishEventArgs&)
{
    ResetComponents();
    isActive = false;
    const auto& maps = Service<IMapsManagerService>();
    const bool isHub = maps.IsHub();
    if (!isHub) {
        // The old machine is let go before BuildStateMachine replaces it: DizWalkToMiddleState
        // subscribes in its constructor and unsubscribes in Dispose alone, so a skipped Dispose
        // would leave it listening.
        stateMachine->Dispose();
        ResetComponents();
    }
    animator->GetTransform().SetLocalScale(Vec3(1)); // he may have left the last map in a cannon
    animator->SetBool("Roll", false);
    animator->SetFloat("Vertical_Axis", 0);
    agent->SetEnabled(false);
    // Without a start point he stays where he is. Position is the raw point in the hub and
    // GetStartPosition(1) elsewhere; the rotation comes from the raw point in both.
    if (const StartPoint* const start = Service<ITracker<StartPoint>>().GetRandom()) {
        const SceneObject& point = start->GetStartTransformRaw(1);
        GetTransform().SetPose(isHub ? point.Position() : start->GetStartPosition(1), point.Rotation());
    }
    baseCircle->SetActive(!isHub);
    if (isHub || maps.IsTutorial()) { // lessons are more fun for two
        isHome = true;
        movementController->Activate(true); // for the sound of his paws
        home->OnEnter();
    } else
        BuildStateMachine();
}

void DizController::Handler(const void*, const OnSubMapStart& e)
{
    // Mover and agent come on before the state changes, since entering a first state such as
    // WALK_TO_MIDDLE orders a walk at once. A boss sub-map overrides initialState.
    movementController->Activate(true);
    agent->SetEnabled(true);
    isActive = true;
    stateMachine->ChangeState(e.IsBossSubMap ? DizStateType::WALK_TO_BOSS_MAP_INNER_POINT : initialState);
}

void DizController::Handler(const void*, const OnDizAndDazuStartedMovingToCannonEventArgs&)
{
    stateMachine->ChangeState(DizStateType::CANNON);
}

} // namespace Tovak
