/*
 * Follows who still stands in a round and reports the team left over. _Reset takes the players and
 * their teams from the session; kills and departures then go through Lose, which looks at the rest
 * after each loss.
 */
#include "game/multiplayer/rules/conditions/LastTeamAliveRoundEndCondition.h"

#include "game/multiplayer/rules/KillsManager.h"
#include "game/multiplayer/session/MultiplayerManager.h"
#include "game/multiplayer/session/NetworkSession.h"

#include <algorithm>

using namespace Engine;

namespace Tovak {

namespace {
const RegisterAsset<LastTeamAliveRoundEndCondition> registration("LastTeamAliveRoundEndCondition");
}

void LastTeamAliveRoundEndCondition::Init(const Trackable* owner, std::function<void(uint8_t)> handler)
{
    RoundEndCondition::Init(owner, std::move(handler));
    _Reset();
    KillsManager::Instance()->OnKillRender.Add(this, &LastTeamAliveRoundEndCondition::OnKill);
}

void LastTeamAliveRoundEndCondition::_Reset()
{
    activePlayers.clear();
    for (const auto& [player, data] : MultiplayerManager::Instance()->Session()->PlayerList.Entries())
        activePlayers.emplace(player, data.Team);
}

void LastTeamAliveRoundEndCondition::OnKill(const KillData& kill)
{
    Lose(kill.Target);
}

void LastTeamAliveRoundEndCondition::OnPlayerCountUpdated(int, PlayerRef player, bool isNew)
{
    if (!isNew)
        Lose(player);
}

void LastTeamAliveRoundEndCondition::Lose(PlayerRef player)
{
    // Who falls and then leaves is lost once; the second call changes nothing.
    if (!activePlayers.erase(player))
        return;
    // Settled first, as begin() below needs an entry.
    if (activePlayers.empty())
        return InvokeReachedEvent(NoTeam);
    const uint8_t team = activePlayers.begin()->second;
    // With teams 1, 1 and 2, the fall of 2 reports team 1. A further fall reports again, so the
    // event can come more than once a round.
    if (std::ranges::all_of(activePlayers, [team](const auto& other) { return other.second == team; }))
        InvokeReachedEvent(team);
}

} // namespace Tovak
