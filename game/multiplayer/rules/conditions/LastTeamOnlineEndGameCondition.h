#pragma once

#include "game/multiplayer/rules/conditions/EndGameCondition.h"
#include "game/multiplayer/rules/conditions/Teams.h"

namespace Tovak {

// The match ends when all others have left: who stayed has won. Last in a mode's list, it overrules what
// the score says.
class LastTeamOnlineEndGameCondition : public EndGameCondition
{
public:
    void Init(const Engine::Trackable* owner, PlayerHandler OnHasBeenReached) override;
    bool IsReached() const override;
    PlayerResultData GetPlayerResultData(PlayerResultData& data) override;
    void OnPlayerCountUpdated(int playerCount, Engine::PlayerRef player, bool isNew) override;

private:
    Teams teamsList;
};

} // namespace Tovak
