#pragma once

#include "backend/Clock.h"
#include "backend/MatchRequests.h"
#include "backend/Search.h"

#include <mutex>

namespace Backend {

// Brings players who search together, and each match onto a server. All of it is kept in memory: who asks
// about a search from before a restart hears that it isn't known, and begins anew. May be used by any thread.
class Matchmaker
{
public:
    explicit Matchmaker(Clock clock) : clock(std::move(clock)) {}

    // For players. A new search ends the player's other ones.
    std::string Begin(const Queue& queue, const std::string& playerId,
                      const CreateMatchTicketRequest& request);
    MatchTicketState Look(const std::string& playerId, const GetMatchTicketRequest& request);
    void Cancel(const std::string& playerId, const CancelMatchTicketRequest& request);
    void CancelAll(const std::string& playerId, const std::string& queueName);
    MatchServer GetServer(const std::string& playerId, const GetMatchRequest& request);
    Regions GetRegions();

    // For servers.
    MatchesToStart Offer(const OfferPlacesRequest& request);
    void SetOpen(const MatchIsOpenRequest& request);
    void End(const MatchEndedRequest& request);

private:
    struct Match
    {
        Queue queue;
        std::string region;
        std::vector<std::string> tickets;
        std::vector<std::string> playerIds;
        Time formed;
        std::string address; // empty: no server has it
        int port = 0;
        Time heard; // from its server, or when it was given to it
        bool isOpen = false;
    };

    struct Host
    {
        Region region;
        Time heard;
    };

    void Advance();
    void ForgetSilentServers();
    void EndOldSearches();
    void FormMatches();

    void Cancel(Search& search);
    void Dissolve(const std::string& matchId, bool searchesGoOn);
    Search& Find(const std::string& playerId, const std::string& ticketId, const std::string& queueName);
    Match& Find(const std::string& matchId, const std::string& address, int port);
    std::vector<int> FreePorts(const OfferPlacesRequest& request) const;
    std::string StatusOf(const Search& search) const;
    int CountWaiting(const Queue& queue) const;

    std::mutex mutex;
    std::map<std::string, Search> searches; // by ticket
    std::map<std::string, Match> matches;
    std::map<std::string, Host> hosts; // by address and port of their pings
    const Clock clock;
    Time now; // when it was last moved on
};

} // namespace Backend
