#pragma once

#include "backend/Queue.h"
#include "backend/Requests.h"

namespace Backend {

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

} // namespace Backend
