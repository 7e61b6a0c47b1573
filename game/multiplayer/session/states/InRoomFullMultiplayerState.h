/*
 * Declares the state between the full room and the loading of the map, in which one networked
 * timer decides for all peers when to move on.
 */
#pragma once

#include "game/multiplayer/session/states/MultiplayerState.h"

namespace Tovak {

class CoroutinesHandler;
class ITimerService;

// Everybody is here: a last countdown, alike for all, before the map loads.
class InRoomFullMultiplayerState : public MultiplayerState
{
public:
    InRoomFullMultiplayerState(MultiplayerManager& manager, int countDownDelay,
                               MultiplayerStateMachine& stateMachine);

    void OnEnter() override;
    void OnExit() override;
    void Reset() override { hasRegistredToTimerService = false; }
    void Dispose() override;

private:
    void OnNetworkTimerServiceSpawned(ITimerService& timerService);
    Engine::Routine StartWithDelay();
    void OnCountDownFinished();
    void OnRunnerShutdownHandler(Engine::Runner& runner, Engine::EndReason reason);

    const float countDownDelay; // seconds
    // Created in OnEnter and dropped in OnExit, so it is null while the state is not active.
    Engine::Ref<CoroutinesHandler> coroutinesHandler;
    // The second flag is lowered on each entry, the first one in Reset.
    bool hasRegistredToTimerService = false, hasCalledSwitch = false;
};

} // namespace Tovak
