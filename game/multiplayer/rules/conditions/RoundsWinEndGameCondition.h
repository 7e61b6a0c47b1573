#pragma once

#include "game/multiplayer/rules/conditions/EndGameCondition.h"

#include <map>

namespace Tovak {

// The first team to win so many rounds wins the match.
class RoundsWinEndGameCondition : public EndGameCondition
{
public:
    int targetWins = 0;

    void Init(const Engine::Trackable* owner, PlayerHandler OnHasBeenReached) override;
    bool IsReached() const override;
    PlayerResultData GetPlayerResultData(PlayerResultData& data) override;
    void Describe(Engine::Fields& fields) override;

private:
    void OnRoundFinished(uint8_t winTeam);

    std::map<uint8_t, uint8_t> teamWins;
    uint8_t localPlayerTeam = 0;
};

} // namespace Tovak
