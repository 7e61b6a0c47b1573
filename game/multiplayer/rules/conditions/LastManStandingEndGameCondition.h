/*
 * Places players by how long they outlast the others: whoever is lost moves from one container to
 * the other, and results are read from both.
 */
#pragma once

#include "game/multiplayer/rules/conditions/EndGameCondition.h"

#include <set>
#include <vector>

namespace Tovak {

struct KillData;

// Each for himself, and with one life. Who falls first has the last place.
class LastManStandingEndGameCondition : public EndGameCondition
{
public:
    void Init(const Engine::Trackable* owner, PlayerHandler OnHasBeenReached) override;
    // Holds with nobody left as well as with one.
    bool IsReached() const override { return activePlayers.size() < 2; }
    PlayerResultData GetPlayerResultData(PlayerResultData& data) override;
    void OnPlayerCountUpdated(int playerCount, Engine::PlayerRef player, bool isNew) override;
    void Describe(Engine::Fields& fields) override;

private:
    void OnKill(const KillData& kill);
    void Lose(Engine::PlayerRef player);
    void ReportLastMan();
    void ShowCount() const;

    std::set<Engine::PlayerRef> activePlayers;
    // Earliest loss first; places are counted from the end, so entries must keep their order.
    std::vector<Engine::PlayerRef> playersLostOrdered;
};

} // namespace Tovak
