#pragma once

#include "backend/MatchRequests.h"

namespace Backend {

class Database;

// The rank ladders. One whose time has come is reset by whoever looks at it next: its best players are handed
// their tier rewards, and everyone starts anew.
class Leaderboards
{
public:
    explicit Leaderboards(Database& database) : database(database) {}

    Leaderboard Page(const GetLeaderboardRequest& request, Time now);
    Leaderboard AroundPlayer(const std::string& playerId, const GetLeaderboardAroundPlayerRequest& request,
                             Time now);

    void Add(const AddRankPointsRequest& request, Time now);

private:
    // Returns the next reset.
    Time ResetWhenDue(const std::string& statisticName, Time now);
    bool IsCounted(const AddRankPointsRequest& request, Time now); // and notes it
    Time ReadNextReset(const std::string& statisticName);
    std::vector<LeaderboardRow> ReadRows(const std::string& statisticName, int start, int count);

    Database& database;
};

} // namespace Backend
