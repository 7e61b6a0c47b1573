#pragma once

#include "backend/MatchRequests.h"

namespace Backend {

// A matchmaking queue: which mode it leads to, and how many play.
struct Queue
{
    std::string name;
    std::string mode;
    int fewest = 0;
    int most = 0;
};

// A player's search for a match.
struct Search
{
    std::string playerId;
    Queue queue;
    Time begun;
    Time givesUp;
    Time heard; // when he last asked how it stands
    int rank = -1;
    std::map<std::string, int> latencies{}; // by region; none: all are the same to him
    std::string matchId{};                  // once he is in one
    bool canceled = false;
};

// Searches that go together. The longer they last, the less their players' ranks and their distance to the
// servers matter; in the end a match begins with fewer players too.
struct MatchGroup
{
    std::vector<Search*> members;
    std::string region; // the nearest to the one who is farthest off; empty: any

    // All that can be made of searches from one queue, who come in the order in which they began.
    static std::vector<MatchGroup> Form(std::vector<Search*> searches, Time now);
};

} // namespace Backend
