// What is sent and answered about matches: by players who look for one, and by the servers that run them.
#pragma once

#include "backend/Requests.h"

namespace Backend {

// Where match servers stand. They answer pings (see LatencyProbe).

struct GetRegionsRequest
{
    using Reply = struct Regions;
};

struct Region
{
    std::string name;
    std::string address;
    int port = 0;
};

struct Regions
{
    std::vector<Region> regions;
};

struct RegionLatency
{
    std::string region;
    int latency = 0; // milliseconds
};

// Matchmaking: one ticket for each search.

struct CreateMatchTicketRequest
{
    using Reply = struct MatchTicket;
    std::string queueName;
    int giveUpAfterSeconds = 0;
    EntityKey creator;
    std::vector<RegionLatency> latencies; // none: any region will do
    int rank = -1;                        // -1: on no ladder yet
};

struct MatchTicket
{
    std::string ticketId;
};

struct GetMatchTicketRequest
{
    using Reply = struct MatchTicketState;
    std::string ticketId;
    std::string queueName;
};

struct MatchTicketState
{
    // "WaitingForPlayers" (too few), "WaitingForMatch" (none that fit), "WaitingForServer", "Matched" or
    // "Canceled".
    std::string status;
    std::string matchId; // once it is "Matched": then the server listens
    int searching = 0;   // how many wait in the queue, with this one
    int needed = 0;      // the fewest that go together
};

struct CancelMatchTicketRequest
{
    std::string ticketId;
    std::string queueName;
};

struct CancelAllMatchTicketsRequest
{
    EntityKey entity;
    std::string queueName;
};

struct GetMatchRequest
{
    using Reply = struct MatchServer;
    std::string queueName;
    std::string matchId;
};

struct ServerPort
{
    std::string name;
    int number = 0;
};

struct MatchServer
{
    std::string ipv4Address;
    std::string fqdn;
    std::vector<ServerPort> ports;
};

// Sessions that players hold themselves. Whoever holds one announces it again every five seconds; after 15
// seconds of silence it is forgotten.

struct AnnounceSessionRequest
{
    std::string name;
    Texts properties;
    std::string address;
    int port = 0;
    int players = 0;
    int mostPlayers = 0;
};

struct WithdrawSessionRequest
{
    std::string name;
};

struct FindSessionsRequest
{
    using Reply = struct OpenSessions;
    Texts properties; // exactly these
};

struct OpenSession
{
    std::string name;
    std::string address;
    int port = 0;
    int players = 0;
    int mostPlayers = 0;
};

struct OpenSessions
{
    std::vector<OpenSession> sessions; // with a free place, the oldest first
};

// Answered with one that somebody else holds, or with none: then this one is announced. So of two who start
// at the same moment, one holds the session and the other joins it.
struct FindOrAnnounceSessionRequest
{
    using Reply = struct OpenSessions;
    AnnounceSessionRequest session;
};

// For match servers: only with a server key.

struct OfferPlacesRequest
{
    using Reply = struct MatchesToStart;
    std::string address; // where players reach it
    std::vector<int> freePorts;
    std::string region;
    int pingPort = 0;
};

struct MatchToStart
{
    std::string matchId;
    std::string mode;
    int port = 0;
    std::vector<std::string> playerIds;
};

struct MatchesToStart
{
    std::vector<MatchToStart> matches;
};

// Said again every five seconds while it is played. Refused when the match was given to another server
// meanwhile, or given up.
struct MatchIsOpenRequest
{
    std::string matchId;
    std::string address;
    int port = 0;
};

// One that never opened is given to another server.
struct MatchEndedRequest
{
    std::string matchId;
    std::string address;
    int port = 0;
};

struct AddRankPointsRequest
{
    std::string statisticName;
    std::string playerId;
    int points = 0;        // may be negative; nobody falls below 0
    std::string matchId{}; // counts a player only once; none: each call counts
};

} // namespace Backend
