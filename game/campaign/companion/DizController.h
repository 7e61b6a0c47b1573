/*
 * Declares the component that owns the dog's state machine and his home state and feeds them with
 * map events. The fields fall into two groups: tuning values and scene references that Describe
 * exposes, and runtime objects that OnStart finds or creates. The durations and chances are copied
 * into the states when the machine is built, so a later change shows only after the next build.
 */
#pragma once

#include "engine/scene/Component.h"
#include "game/campaign/companion/DizStateType.h"
#include "game/core/ISubscriber.h"
#include "game/core/StateMachine.h"
#include "game/core/events/ApplicationEvents.h"
#include "game/core/events/MapEvents.h"

namespace Engine {
class Animator;
class AudioSource;
class FeedbackSequence;
class NavAgent;
class Particles;
class Sound;
} // namespace Engine

namespace Tovak {

class DizAtHomeState;
class DizMovementController;

// The dog's mind. His states decide where he goes; this starts, moves and ends them with the level. He
// lives for the whole run, as his master does.
class DizController : public Engine::Component,
                      public ISubscriber<OnMapStartEventArgs>,
                      public ISubscriber<OnMapAboutToExit>,
                      public ISubscriber<OnStartLoadSequenceEventArgs>,
                      public ISubscriber<OnMapReplayEventArgs>,
                      public ISubscriber<OnLoadAboutToFinishEventArgs>,
                      public ISubscriber<OnSubMapStart>,
                      public ISubscriber<OnDizAndDazuStartedMovingToCannonEventArgs>
{
public:
    ~DizController() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnDestroyed() override;
    void Describe(Engine::Fields& fields) override;

    DizStateType State() const { return stateMachine->currentStateType; }

    void Handler(const void* sender, const OnMapStartEventArgs& e) override;
    void Handler(const void* sender, const OnMapAboutToExit& e) override;
    void Handler(const void* sender, const OnStartLoadSequenceEventArgs& e) override;
    void Handler(const void* sender, const OnMapReplayEventArgs& e) override;
    void Handler(const void* sender, const OnLoadAboutToFinishEventArgs& e) override;
    void Handler(const void* sender, const OnSubMapStart& e) override;
    void Handler(const void* sender, const OnDizAndDazuStartedMovingToCannonEventArgs& e) override;

private:
    void ResetComponents();
    void BuildStateMachine();

    DizStateType initialState = DizStateType::WALK_TO_MIDDLE; // of a sub-map without boss
    // Seconds, each drawn at random between x and y on entering the state: the default bench visit
    // lasts 5 to 8.
    Engine::Vec2 sitToBenchDurationRange{5, 8}, stayPutDurationRange{2, 4}, stayPutWhistleDurationRange{1, 2};
    float chanceToGoToBench = 30, getExcitedChance = 40; // percent
    float excitedTimeOffset = 1.5f;                      // seconds before he gets up
    // Seconds he follows his master after a whistle.
    float runToWhistleDuration = 5;
    Engine::Ref<Engine::AudioSource> audioSource; // his voice
    std::shared_ptr<Engine::Sound> pantClip;
    Engine::Ref<Engine::SceneObject> baseCircle;
    Engine::Ref<Engine::Particles> landingVFX;
    Engine::Ref<Engine::FeedbackSequence> shrinkFeedbacks, growFeedbacks;

    // Starts empty so that there is a machine to ask or dispose before the first level builds a
    // real one.
    std::shared_ptr<StateMachine<DizStateType>> stateMachine = std::make_shared<StateMachine<DizStateType>>();
    std::shared_ptr<DizAtHomeState> home;
    Engine::Ref<DizMovementController> movementController;
    Engine::Ref<Engine::NavAgent> agent;
    Engine::Ref<Engine::Animator> animator;
    // isActive holds from a sub-map's start to the map's exit, isHome from the end of a load to
    // the start of the next; OnUpdate lets isActive win.
    bool isActive = false, isHome = false;
};

} // namespace Tovak
