#pragma once

#include "game/multiplayer/rules/conditions/RoundEndCondition.h"

#include <map>

namespace Tovak {

struct KillData;

// The round is over when all who still stand are of one team, or nobody does.
class LastTeamAliveRoundEndCondition : public RoundEndCondition
{
public:
    void Init(const Engine::Trackable* owner, std::function<void(uint8_t)> OnReached) override;
    void _Reset() override;
    void OnPlayerCountUpdated(int playerCount, Engine::PlayerRef player, bool isNew) override;

private:
    void OnKill(const KillData& kill);
    void Lose(Engine::PlayerRef player);

    std::map<Engine::PlayerRef, uint8_t> activePlayers; // and their teams
};

} // namespace Tovak
