/*
 * Turns single kills into team scores and places. Kills are stored per player and teams
 * separately, so a team's points are derived on demand and there is no second total to keep in
 * step.
 */
#pragma once

#include "game/multiplayer/rules/conditions/EndGameCondition.h"
#include "game/multiplayer/rules/conditions/Teams.h"

#include <map>

namespace Tovak {

struct KillData;

// The first team with so many points wins; the others are placed by theirs.
class TeamKillCountEndGameCondition : public EndGameCondition
{
public:
    struct TeamPoint
    {
        uint8_t Team = 0;
        uint16_t Points = 0;
    };
    struct TeamPointsCompararer
    {
        static int Compare(const TeamPoint& x, const TeamPoint& y); // -1 when x comes first
    };

    // A team's points are its kills times pointsPerKill; reaching targetPoints exactly is enough.
    uint16_t targetPoints = 0, pointsPerKill = 1;

    void Init(const Engine::Trackable* owner, PlayerHandler OnHasBeenReached) override;
    bool IsReached() const override;
    PlayerResultData GetPlayerResultData(PlayerResultData& data) override;
    void Describe(Engine::Fields& fields) override;

    uint16_t GetTeamTotalPoints(uint8_t team) const;
    // Sorts in place, highest points first; a team's index then serves as its place.
    static void Order(std::vector<TeamPoint>& points);

private:
    void OnKill(const KillData& kill);
    void ShowPointsOf(Engine::PlayerRef killer) const;
    int KillsOf(const Teams::Team& team) const;

    // Keyed by the killer, with a zero for each player from Init on.
    std::map<Engine::PlayerRef, uint8_t> killsList;
    Teams teamsList;
    uint8_t localTeam = 0;
};

} // namespace Tovak
