#pragma once

#include <string>

namespace Backend {

// A matchmaking queue: which mode it leads to, and how many play.
struct Queue
{
    std::string name;
    std::string mode;
    int fewest = 0;
    int most = 0;
};

} // namespace Backend
