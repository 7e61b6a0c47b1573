/*
 * Ends the match once fewer than two teams have players left. Init takes the teams from the
 * session, departures thin them out, and the change that leaves one team or none reports
 * everybody. The result then replaces the win and place set by earlier conditions.
 */
#include "game/multiplayer/rules/conditions/LastTeamOnlineEndGameCondition.h"

#include "engine/log/Log.h"
#include "game/multiplayer/rules/MatchResult.h"
#include "game/multiplayer/rules/NetworkInGameManager.h"
#include "game/multiplayer/session/MultiplayerManager.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterAsset<LastTeamOnlineEndGameCondition> registration("LastTeamOnlineEndGameCondition");
}

void LastTeamOnlineEndGameCondition::Init(const Trackable* owner, PlayerHandler OnHasBeenReached)
{
    EndGameCondition::Init(owner, std::move(OnHasBeenReached));
    Log::Info("Init last man online");
    teamsList = Teams(*MultiplayerManager::Instance()->Session());
    // A match that begins with a single team is reported here, without waiting for a departure.
    if (!IsReached())
        return;
    Log::Info("last man online reached");
    ReportEverybody();
}

bool LastTeamOnlineEndGameCondition::IsReached() const
{
    return std::ranges::count_if(teamsList, [](const auto& team) { return !team.players.empty(); }) < 2;
}

void LastTeamOnlineEndGameCondition::OnPlayerCountUpdated(int, PlayerRef player, bool)
{
    // Teams only shrink after Init, so once reached it stays reached, and later departures are
    // neither removed nor reported again.
    if (IsReached())
        return;
    // The team is looked up in the list from the match's start, which still holds a player who has
    // left.
    const auto& players = NetworkInGameManager::Instance()->PlayerListStatic;
    const auto known = players.find(player);
    if (auto* team = known == players.end() ? nullptr : teamsList.Find(known->second.Team)) {
        if (!team->players.erase(player))
            Log::Error("Last Team standing condition ~ Failed to find existing players!");
    } else
        Log::Error("Last Team standing condition ~ Failed to find existing players team!");
    if (IsReached())
        ReportEverybody();
}

PlayerResultData LastTeamOnlineEndGameCondition::GetPlayerResultData(PlayerResultData& data)
{
    if (!IsReached())
        return data;
    // Everyone starts as a loser in place 2, and only a player still listed in a team is raised to
    // winner. Who left earlier was erased, so he keeps the loss.
    data.position = 2;
    data.isWin = false;
    for (const auto& [team, players] : teamsList) {
        Log::Info("win team " + std::to_string(team) + " vs pl team " + std::to_string(data.team));
        for (const PlayerRef player : players)
            Log::Info(player.Text());
        Log::Info("~~~~~~~~");
        if (!players.contains(data.player))
            continue;
        Log::Info("Found!");
        data.position = 0;
        data.isWin = true;
        break;
    }
    return data;
}

} // namespace Tovak
