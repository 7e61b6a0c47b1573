#pragma once

#include "backend/Search.h"

namespace Backend {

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
