#pragma once

#include "game/multiplayer/session/states/MultiplayerState.h"

namespace Tovak {

struct MatchResult;

// The match itself. Each round opens with a countdown that all peers share; the in-match manager does the
// rest.
class InGameMultiplayerState : public MultiplayerState
{
public:
    InGameMultiplayerState(float countdownDuration, float countdownStartDelay, MultiplayerManager& manager,
                           MultiplayerStateMachine& stateMachine);

    void OnEnter() override;
    void OnExit() override;
    void Reset() override { remaingCountdownTime = -1; }

private:
    void ReportStart() const;
    void InitCountdown();
    void StartCountdown();
    void ShowCountdown(float seconds);
    void UpdateCountDownText(int remaingTime);
    void OnCountdownUpdated(float remainingTime);
    void OnCountdownFinished();
    void OnRoundStart();
    void OnRoundFinished(uint8_t winTeam);
    void OnMatchResult(const MatchResult& result);
    void OnEndConditionReached() { gameHasFinished = true; }
    void OnCanExitGame();
    void OnRunnerShutdownHandler(Engine::Runner& runner, Engine::EndReason reason);
    void OnPlayerLeftHandler(Engine::Runner& runner, Engine::PlayerRef player);
    void ActivateSpawners(bool active) const;

    const float countdownDuration, countdownStartDelay; // seconds; the second is unused
    int remaingCountdownTime = 0;                       // the whole seconds shown last
    std::shared_ptr<GameModeConfig> config;
    bool countdownFinishedCalled = false, isActive = false, gameHasFinished = false;
};

} // namespace Tovak
