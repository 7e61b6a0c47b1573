#pragma once

#include "engine/scene/System.h"
#include "game/multiplayer/search/RankName.h"

#include <deque>
#include <string>

namespace Tovak {

// Hands the points of a match to the ladders. Only a match server may: where a player's own game is the
// server, matches don't count.
class RankReports : public Engine::System
{
public:
    static void Add(const std::string& backendId, int points, RankName rankName);
    // While the backend is away, reports wait for it.
    static bool AreDone();

    void BeginFrame() override;

private:
    struct Report
    {
        std::string backendId;
        int points;
        RankName rankName;
    };
    void SendFirst();

    std::deque<Report> reports_;
    bool isUnderWay_ = false;
    double next_ = 0; // real time
};

} // namespace Tovak
