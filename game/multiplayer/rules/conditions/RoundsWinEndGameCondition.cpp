/*
 * Counts the rounds each team has won and ends the match when one has enough. Init gives every
 * team in the session a zero, the manager's OnRoundFinished drives the count, and reaching the
 * target reports everybody.
 */
#include "game/multiplayer/rules/conditions/RoundsWinEndGameCondition.h"

#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "game/multiplayer/rules/MatchResult.h"
#include "game/multiplayer/rules/NetworkInGameManager.h"
#include "game/multiplayer/rules/conditions/Teams.h"
#include "game/multiplayer/session/IMatchScreens.h"
#include "game/multiplayer/session/MultiplayerManager.h"

#include <algorithm>

using namespace Engine;

namespace Tovak {

namespace {
const RegisterAsset<RoundsWinEndGameCondition> registration("RoundsWinEndGameCondition");
}

void RoundsWinEndGameCondition::Init(const Trackable* owner, PlayerHandler OnHasBeenReached)
{
    EndGameCondition::Init(owner, std::move(OnHasBeenReached));
    const NetworkSession& session = *MultiplayerManager::Instance()->Session();
    // Teammates share one entry: emplace leaves an existing count alone.
    for (const auto& [player, data] : session.PlayerList.Entries())
        teamWins.emplace(data.Team, uint8_t{0});
    NetworkInGameManager::Instance()->OnRoundFinished.Add(this, &RoundsWinEndGameCondition::OnRoundFinished);
    localPlayerTeam = TeamOfLocalPlayer(session);
    if (auto* screens = Screens())
        screens->ShowPoints(true);
}

void RoundsWinEndGameCondition::OnRoundFinished(uint8_t winTeam)
{
    // A round won by nobody comes with 255; unless a team has that number, it ends in the log and
    // scores for none.
    const auto winner = teamWins.find(winTeam);
    if (winner == teamWins.end())
        Log::Error("Trying to report win on none existing team! " + std::to_string(winTeam));
    else {
        ++winner->second;
        if (auto* screens = Screens())
            screens->UpdatePoints(winner->second, winTeam == localPlayerTeam);
    }
    if (IsReached())
        ReportEverybody();
}

bool RoundsWinEndGameCondition::IsReached() const
{
    return std::ranges::any_of(teamWins, [this](const auto& team) { return team.second >= targetWins; });
}

PlayerResultData RoundsWinEndGameCondition::GetPlayerResultData(PlayerResultData& data)
{
    const auto team = teamWins.find(data.team);
    // Overwrites what earlier conditions decided. With targetWins 3, a team on 3 gets a win and
    // place 0, and a team on 2 or 0 gets place 1, however many teams there are.
    data.isWin = team != teamWins.end() && team->second >= targetWins;
    data.position = data.isWin ? 0 : 1;
    return data;
}

void RoundsWinEndGameCondition::Describe(Fields& f)
{
    f("targetWins", targetWins)("showUI", showUI);
    // With 0 the target would be met before the first round. Wins are counted in a uint8_t, so
    // more than 255 could never be reached.
    f.Check(targetWins >= 1 && targetWins <= 255, "targetWins", "1 to 255");
}

} // namespace Tovak
