#pragma once

#include "game/multiplayer/rules/conditions/EndGameCondition.h"

namespace Tovak {

// The match lasts so long. The others say who won.
class TimerEndGameCondition : public EndGameCondition
{
public:
    float Duration = 0; // seconds
    bool ShowTimer = false;

    void Init(const Engine::Trackable* owner, PlayerHandler OnHasBeenReached) override;
    bool IsReached() const override;
    PlayerResultData GetPlayerResultData(PlayerResultData& data) override;
    void Describe(Engine::Fields& fields) override;

private:
    void OnTimerUpdated(float remaining);
    void OnTimerFinished() { ReportEverybody(); }

    int lastTime = -1; // shown
};

} // namespace Tovak
