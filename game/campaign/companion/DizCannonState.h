#pragma once

#include "engine/scene/Component.h"
#include "game/core/IState.h"
#include "game/core/ISubscriber.h"
#include "game/core/events/MapEvents.h"

namespace Engine {
class Animator;
class FeedbackSequence;
class NavAgent;
class Particles;
} // namespace Engine

namespace Tovak {

class DizMovementController;

// His part of the cannon ride: a little after his master, and as much a ball.
class DizCannonState : public IState, public ISubscriber<OnDizAndDazuStartedFlyingEventArgs>
{
public:
    struct Effects // the shrinking holds a move, which ends in the cannon
    {
        Engine::Ref<Engine::FeedbackSequence> shrink, grow;
        Engine::Ref<Engine::Particles> landing;
    };

    // The routines run on `host`.
    DizCannonState(Engine::Component& host, DizMovementController& mover, Effects effects);
    void OnEnter() override;
    void OnExit() override;
    void Dispose() override;
    void Handler(const void* sender, const OnDizAndDazuStartedFlyingEventArgs& e) override;

private:
    Engine::Routine BeSuckedIn();
    Engine::Routine Fly();

    Engine::Ref<Engine::Component> host;
    Engine::Ref<DizMovementController> mover;
    Engine::Ref<Engine::NavAgent> agent;
    Engine::Ref<Engine::Animator> animator;
    Effects effects;
    Engine::RoutineHandle suckInRoutine, flyRoutine;
    bool isActive = false;
};

} // namespace Tovak
