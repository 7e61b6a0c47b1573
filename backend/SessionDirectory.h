#pragma once

#include "backend/Clock.h"
#include "backend/MatchRequests.h"

#include <mutex>

namespace Backend {

// The sessions that players hold themselves, for others to join. Kept in memory; may be used by any thread.
class SessionDirectory
{
public:
    explicit SessionDirectory(Clock clock) : clock(std::move(clock)) {}

    void Announce(const std::string& playerId, const AnnounceSessionRequest& request);
    OpenSessions FindOrAnnounce(const std::string& playerId, const AnnounceSessionRequest& request);
    void Withdraw(const std::string& playerId, const WithdrawSessionRequest& request);
    OpenSessions Find(const FindSessionsRequest& request);

private:
    struct Entry
    {
        std::string playerId;
        Texts properties;
        OpenSession session;
        Time heard;
    };

    void Keep(const std::string& playerId, const AnnounceSessionRequest& request);
    bool IsWanted(const Entry& entry, const Texts& properties) const;

    const Clock clock;
    std::mutex mutex;
    std::vector<Entry> entries; // the oldest first
};

} // namespace Backend
