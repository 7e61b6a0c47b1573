#pragma once

#include "game/multiplayer/session/states/MultiplayerState.h"

namespace Tovak {

struct MatchResult;

// The match is over: its result, and the way out.
class OutroMultiplayerState : public MultiplayerState
{
public:
    OutroMultiplayerState(MultiplayerManager& manager, float resultWaitTime,
                          MultiplayerStateMachine& stateMachine);

    void OnEnter() override;
    void OnUpdate() override;
    void OnExit() override;

private:
    void OnMatchResult(const MatchResult& matchResult);
    void OnPlayerCountUpdated(uint8_t playerCount, Engine::PlayerRef player, bool isNew);

    const float resultWaitTime; // seconds
    float timer = 0;
    bool gotResult = false;
};

} // namespace Tovak
