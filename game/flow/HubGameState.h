#pragma once

#include "engine/scene/Trackable.h"
#include "game/core/GameStateMachine.h"
#include "game/core/ISubscriber.h"
#include "game/core/events/ApplicationEvents.h"

namespace Tovak {

struct RemoteGameConfig;

// The player is at home: the offers' timers run, and leaving or sleeping saves.
class HubGameState : public IState, public Engine::Trackable, public ISubscriber<OnApplicationPauseEventArgs>
{
public:
    explicit HubGameState(GameStateMachine& stateMachine) : stateMachine(stateMachine) {}
    void OnEnter() override;
    void OnExit() override;
    void Handler(const void* sender, const OnApplicationPauseEventArgs& e) override;

private:
    void ShowScreen();
    void OnRemoteConfigUpdated(int code, const RemoteGameConfig& config);
    void OnDisplayNameUpdated();
    void RunTimers(bool run);

    GameStateMachine& stateMachine;
};

} // namespace Tovak
