/*
 * Scores kills for teams and ends the match when one has enough points. Init fixes the teams and
 * gives each member a zero; kills then raise the killer's own count, and team totals are summed
 * from these whenever they are needed. Reaching the target reports everybody, and places come from
 * sorting the totals.
 */
#include "game/multiplayer/rules/conditions/TeamKillCountEndGameCondition.h"

#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "game/multiplayer/rules/KillsManager.h"
#include "game/multiplayer/rules/MatchResult.h"
#include "game/multiplayer/rules/NetworkInGameManager.h"
#include "game/multiplayer/session/IMatchScreens.h"
#include "game/multiplayer/session/MultiplayerManager.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterAsset<TeamKillCountEndGameCondition> registration("TeamKillCountEndGameCondition");
// Given when the team number sought isn't among the totals.
constexpr uint8_t UnknownPlace = 255;
} // namespace

void TeamKillCountEndGameCondition::Init(const Trackable* owner, PlayerHandler OnHasBeenReached)
{
    EndGameCondition::Init(owner, std::move(OnHasBeenReached));
    const NetworkSession& session = *MultiplayerManager::Instance()->Session();
    localTeam = TeamOfLocalPlayer(session);
    teamsList = Teams(session);
    // Each player in teamsList gets an entry here, which KillsOf relies on.
    for (const auto& team : teamsList)
        for (const PlayerRef player : team.players)
            killsList[player] = 0;
    KillsManager::Instance()->OnKillRender.Add(this, &TeamKillCountEndGameCondition::OnKill);
    if (auto* screens = Screens())
        screens->ShowPoints(true);
}

int TeamKillCountEndGameCondition::KillsOf(const Teams::Team& team) const
{
    int kills = 0;
    // at() throws for a missing player. Neither the teams nor the keys change after Init, so the
    // kills of someone who left still count for his team.
    for (const PlayerRef player : team.players)
        kills += killsList.at(player);
    return kills;
}

uint16_t TeamKillCountEndGameCondition::GetTeamTotalPoints(uint8_t number) const
{
    for (const auto& team : teamsList)
        if (team.number == number)
            return static_cast<uint16_t>(KillsOf(team) * pointsPerKill);
    // A number that no team has scores 0.
    return 0;
}

bool TeamKillCountEndGameCondition::IsReached() const
{
    // Compared as int, before any narrowing to 16 bits. With 10 points a kill and a target of 50,
    // members with 3 and 2 kills make 5 * 10 = 50, which is enough.
    return std::ranges::any_of(
        teamsList, [this](const auto& team) { return KillsOf(team) * pointsPerKill >= targetPoints; });
}

void TeamKillCountEndGameCondition::OnKill(const KillData& kill)
{
    if (HasBeenReached || !kill.Target)
        return;
    // An unknown killer adds nothing: find is used because operator[] would create an entry for
    // him.
    if (const auto kills = killsList.find(kill.Killer); kills != killsList.end())
        ++kills->second;
    else
        Log::Error("Trying to register kill to not existing player!");
    // Comes after the count, so that the screen shows the new total.
    ShowPointsOf(kill.Killer);
    if (IsReached())
        ReportEverybody();
}

void TeamKillCountEndGameCondition::ShowPointsOf(PlayerRef killer) const
{
    // The list from the match's start also knows killers who have left since.
    const auto& players = NetworkInGameManager::Instance()->PlayerListStatic;
    const auto known = players.find(killer);
    auto* screens = Screens();
    if (!screens || known == players.end())
        return;
    const uint8_t team = known->second.Team;
    screens->UpdatePoints(GetTeamTotalPoints(team), team == localTeam);
}

PlayerResultData TeamKillCountEndGameCondition::GetPlayerResultData(PlayerResultData& data)
{
    std::vector<TeamPoint> points;
    uint8_t own = 0;
    for (const auto& team : teamsList) {
        points.push_back({team.number, GetTeamTotalPoints(team.number)});
        if (team.players.contains(data.player))
            own = team.number;
    }
    // The place is the index after sorting. If team 0 has 5 points and team 1 has 8, the order is
    // 1, 0, and a player of team 0 gets place 1. Places other than 0 leave isWin as it came in.
    Order(points);
    const auto place = std::ranges::find(points, own, &TeamPoint::Team);
    data.position = place == points.end() ? UnknownPlace : static_cast<uint8_t>(place - points.begin());
    if (data.position == 0)
        data.isWin = true;
    return data;
}

int TeamKillCountEndGameCondition::TeamPointsCompararer::Compare(const TeamPoint& x, const TeamPoint& y)
{
    // Reversed against the usual sense, to sort from high to low: 3 against 5 gives 1, so the 5
    // goes first.
    return x.Points < y.Points ? 1 : x.Points > y.Points ? -1 : 0;
}

// Equals keep their order, but among three, where exchanges decide. Players know their places by it.
void TeamKillCountEndGameCondition::Order(std::vector<TeamPoint>& points)
{
    const auto comes = [](const TeamPoint& x, const TeamPoint& y) {
        return TeamPointsCompararer::Compare(x, y) < 0;
    };
    if (points.size() != 3) {
        std::ranges::stable_sort(points, comes);
        return;
    }
    // With A 1, B 1 and C 2, the second exchange swaps A and C, giving C, B, A. A stable sort
    // would give C, A, B.
    for (const auto& [one, other] : {std::pair(0u, 1u), {0u, 2u}, {1u, 2u}})
        if (comes(points[other], points[one]))
            std::swap(points[one], points[other]);
}

void TeamKillCountEndGameCondition::Describe(Fields& f)
{
    f("targetPoints", targetPoints)("pointsPerKill", pointsPerKill)("showUI", showUI);
    // A target of 0 would be met without any kill.
    f.Check(targetPoints > 0, "targetPoints", "at least 1");
}

} // namespace Tovak
