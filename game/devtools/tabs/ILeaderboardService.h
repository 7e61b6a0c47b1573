#pragma once

#include "game/online/IOnlineService.h"

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

namespace Tovak {

enum class LeaderboardTimeScope
{
    TODAY,
    WEEK,
    ALL_TIME
};

enum class LeaderboardUserScope
{
    GLOBAL,
    FRIENDS_ONLY
};

struct LeaderboardScore
{
    std::string userId;
    int64_t value = 0;
    int rank = 0;
    std::string formattedValue = "";
};

struct LeaderboardUser
{
    std::string id;
    std::string displayName;
};

// Leaderboards of the platform. The game's own ladders come from the rank service instead.
class ILeaderboardService : public IOnlineService
{
public:
    virtual void ReportScore(int64_t score, const std::string& leaderboardName,
                             std::function<void(bool)> OnReported) = 0;
    // The results of these say whether an answer will come.
    virtual bool LoadLocalUserScore(const std::string& leaderboardName,
                                    std::function<void(const std::string&, const LeaderboardScore&)> OnLoaded,
                                    std::function<void()> OnNotLoggedIn) = 0;
    virtual bool
    LoadScores(const std::string& leaderboardName, int fromRank, int scoresCount,
               LeaderboardTimeScope timeScope, LeaderboardUserScope userScope,
               std::function<void(const std::string&, const std::vector<LeaderboardScore>&)> OnScoresLoaded,
               std::function<void()> OnNotLoggedIn) = 0;
    virtual bool GetDisplayNames(std::function<void(const std::vector<LeaderboardUser>&)> OnUsersLoaded,
                                 const std::vector<std::string>& userIds) = 0;
    virtual std::string GetUserDisplayName() const = 0;
};

} // namespace Tovak
