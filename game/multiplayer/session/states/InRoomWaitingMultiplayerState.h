#pragma once

#include "game/multiplayer/session/states/MultiplayerState.h"

namespace Tovak {

// The players of a match gather. The server waits for the last one, but not for ever.
class InRoomWaitingMultiplayerState : public MultiplayerState
{
public:
    using MultiplayerState::MultiplayerState;
    void OnEnter() override;
    void OnUpdate() override;
    void OnExit() override;
    void Reset() override { isFullHasBeenCalled = false; }

private:
    void OnSessionSpawned(NetworkSession& session);
    void OnSessionFull();
    void OnRunnerShutdownHandler(Engine::Runner& runner, Engine::EndReason reason);
    void Decide();

    bool isFullHasBeenCalled = false;
    float waitTimer = 0, maxWaitTime = 0; // seconds
};

} // namespace Tovak
