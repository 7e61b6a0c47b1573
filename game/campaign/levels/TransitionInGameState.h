#pragma once

#include "engine/scene/Ref.h"
#include "engine/scene/Routine.h"
#include "game/campaign/levels/InGameStateMachine.h"
#include "game/core/ISubscriber.h"
#include "game/core/events/ApplicationEvents.h"
#include "game/core/events/MapEvents.h"

namespace Tovak {

class CoroutinesHandler;

// The cannon ride to the next sub-map. Hero and companion walk and fly by themselves and report each
// step; the next one begins when both have.
class TransitionInGameState : public IState,
                              public ISubscriber<OnDizOrDazuReachedFinishPointEventArgs>,
                              public ISubscriber<OnDizOrDazuSuckedInEventArgs>,
                              public ISubscriber<OnDizOrDazuLandedEventArgs>,
                              public ISubscriber<OnApplicationPauseEventArgs>
{
public:
    explicit TransitionInGameState(InGameStateMachine& stateMachine);
    void OnEnter() override;
    void OnExit() override;
    void Dispose() override;

    void Handler(const void* sender, const OnDizOrDazuReachedFinishPointEventArgs& e) override;
    void Handler(const void* sender, const OnDizOrDazuSuckedInEventArgs& e) override;
    void Handler(const void* sender, const OnDizOrDazuLandedEventArgs& e) override;
    void Handler(const void* sender, const OnApplicationPauseEventArgs& e) override;

private:
    // What has reported a step.
    struct Both
    {
        bool dazu = false, diz = false;
        bool Complete(bool isDiz); // true for the report that makes it both
    };

    Engine::Routine HandOver();

    InGameStateMachine& stateMachine;
    Engine::Ref<CoroutinesHandler> routinesHandler;
    Both reachedFinishPoint, suckedIn, landed;
};

} // namespace Tovak
