#include "backend/Leaderboards.h"

#include "backend/Database.h"
#include "backend/Refusal.h"

#include <algorithm>
#include <limits>

namespace Backend {

namespace {

constexpr int largestPage = 100;
constexpr auto reportsAreKnown = std::chrono::seconds(24 * 3600); // far longer than backends are away

int CheckedCount(int count)
{
    if (count < 1 || count > largestPage)
        throw Refusal("maxCount", "isn't between 1 and " + std::to_string(largestPage));
    return count;
}

} // namespace

Leaderboard Leaderboards::Page(const GetLeaderboardRequest& request, Time now)
{
    CheckedCount(request.maxCount);
    if (request.startPosition < 0)
        throw Refusal("startPosition", std::string("is negative"));
    const Time nextReset = ResetWhenDue(request.statisticName, now);
    return {ReadRows(request.statisticName, request.startPosition, request.maxCount), nextReset};
}

Leaderboard Leaderboards::AroundPlayer(const std::string& playerId,
                                       const GetLeaderboardAroundPlayerRequest& request, Time now)
{
    CheckedCount(request.maxCount);
    const Time nextReset = ResetWhenDue(request.statisticName, now);
    int position = 0;
    {
        Rows rows = database.Select(
            "SELECT (SELECT COUNT(*) FROM scores AS better WHERE better.ladder = own.ladder AND "
            "(-better.value, better.reached, better.player) < (-own.value, own.reached, own.player)) "
            "FROM scores AS own WHERE ladder = ? AND player = ?",
            request.statisticName, playerId);
        if (!rows.Next())
            return {{}, nextReset};
        position = int(rows.Number(0));
    }
    const int start = std::max(0, position - (request.maxCount - 1) / 2);
    return {ReadRows(request.statisticName, start, request.maxCount), nextReset};
}

void Leaderboards::Add(const AddRankPointsRequest& request, Time now)
{
    ResetWhenDue(request.statisticName, now);
    Transaction change(database);
    if (!request.matchId.empty() && IsCounted(request, now))
        return;
    database.Change("INSERT INTO scores VALUES (?1, ?2, MAX(0, ?3), ?4) ON CONFLICT DO UPDATE SET "
                    "value = MIN(MAX(0, value + ?3), ?5), reached = ?4",
                    request.statisticName, request.playerId, request.points, now.time_since_epoch().count(),
                    std::numeric_limits<int>::max());
    change.Commit();
}

bool Leaderboards::IsCounted(const AddRankPointsRequest& request, Time now)
{
    const std::int64_t seconds = now.time_since_epoch().count();
    database.Change("DELETE FROM counted_matches WHERE counted < ?", seconds - reportsAreKnown.count());
    if (database
            .Select("SELECT 1 FROM counted_matches WHERE match = ? AND player = ?", request.matchId,
                    request.playerId)
            .Next())
        return true;
    database.Change("INSERT INTO counted_matches VALUES (?, ?, ?)", request.matchId, request.playerId,
                    seconds);
    return false;
}

Time Leaderboards::ResetWhenDue(const std::string& statisticName, Time now)
{
    Time nextReset = ReadNextReset(statisticName);
    if (now < nextReset)
        return nextReset;

    Transaction change(database);
    nextReset = ReadNextReset(statisticName); // another connection may have been faster
    if (now < nextReset)
        return nextReset;
    database.Change(
        "INSERT OR REPLACE INTO objects "
        "SELECT player, ?1 || ' ' || date(?2, 'unixepoch'), json_object('RankName', ?1, 'Tier', tier) "
        "FROM (SELECT player, ROW_NUMBER() OVER (ORDER BY value DESC, reached, player) - 1 AS position "
        "FROM scores WHERE ladder = ?1) JOIN tiers ON position BETWEEN first AND last",
        statisticName, nextReset.time_since_epoch().count());
    database.Change("DELETE FROM scores WHERE ladder = ?", statisticName);
    database.Change("UPDATE ladders SET next_reset = next_reset + days * 86400 * "
                    "((?1 - next_reset) / (days * 86400) + 1) WHERE name = ?2",
                    now.time_since_epoch().count(), statisticName);
    nextReset = ReadNextReset(statisticName);
    change.Commit();
    return nextReset;
}

Time Leaderboards::ReadNextReset(const std::string& statisticName)
{
    Rows rows = database.Select("SELECT next_reset FROM ladders WHERE name = ?", statisticName);
    if (!rows.Next())
        throw Refusal(LeaderboardNotFound, "No such leaderboard");
    return Time(std::chrono::seconds(rows.Number(0)));
}

std::vector<LeaderboardRow> Leaderboards::ReadRows(const std::string& statisticName, int start, int count)
{
    std::vector<LeaderboardRow> found;
    Rows rows = database.Select("SELECT id, display_name, value FROM scores JOIN players ON id = player "
                                "WHERE ladder = ? ORDER BY value DESC, reached, player LIMIT ? OFFSET ?",
                                statisticName, count, start);
    while (rows.Next())
        found.push_back({rows.Text(0), rows.Text(1), int(rows.Number(2)), start + int(found.size())});
    return found;
}

} // namespace Backend
