/*
 * Declares the component that owns the dog's state machine in a test scene, together with the
 * values its states are built from. The machine is stepped on every update, while its states are
 * put in place by Begin, which OnStart launches.
 */
#pragma once

#include "engine/scene/Component.h"
#include "game/campaign/companion/DizStateType.h"
#include "game/core/ISubscriber.h"
#include "game/core/StateMachine.h"
#include "game/core/events/MapEvents.h"

namespace Tovak {

// The dog's mind without a level around him.
class DizTestController : public Engine::Component, public ISubscriber<OnMapStartEventArgs>
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnStart() override;
    void OnUpdate() override { stateMachine.Update(); }
    void OnDestroyed() override;

    void ChangeState(DizStateType stateType);
    DizStateType GetCurrentState() const { return stateMachine.currentStateType; }
    void Handler(const void*, const OnMapStartEventArgs&) override {}

private:
    Engine::Routine Begin();

    // The values from here to excitedTimeOffset are defaults that Describe offers by name; Begin
    // passes them on.
    DizStateType initialState = DizStateType::STAY_PUT;
    Engine::Vec2 sitToBenchDurationRange{5, 8}, stayPutDurationRange{2, 4}; // seconds
    float chanceToGoToBench = 30, getExcitedChance = 40;                    // percent
    float excitedTimeOffset = 1.5f;
    StateMachine<DizStateType> stateMachine;
};

} // namespace Tovak
