#pragma once

#include "backend/MatchRequests.h"

#include <mutex>

namespace Backend {

// The sessions that players hold themselves, for others to join. Kept in memory; may be used by any thread.
class SessionDirectory
{
public:
    void Announce(const std::string& playerId, const AnnounceSessionRequest& request, Time now);
    void Withdraw(const std::string& playerId, const WithdrawSessionRequest& request);
    OpenSessions Find(const FindSessionsRequest& request, Time now);

private:
    struct Entry
    {
        std::string playerId;
        Texts properties;
        OpenSession session;
        Time heard;
    };

    std::mutex mutex;
    std::vector<Entry> entries; // the oldest first
};

} // namespace Backend
