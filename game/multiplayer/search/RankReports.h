#pragma once

#include "game/multiplayer/search/RankName.h"

#include <string>

namespace Backend {
class HostConnection;
} // namespace Backend

namespace Tovak {

// The points of hosted matches on their way to the ladders. Each player's wait in a file of their own until
// the backend has them, so that neither a match nor a host that dies takes any along.
class RankReports
{
public:
    explicit RankReports(std::string folder);

    const std::string& Folder() const { return folder_; }

    // Only a match server may report: where a player's own game is the server, matches don't count.
    static void Add(const std::string& backendId, int points, RankName rankName);

    // Hands on what waits. False when the backend takes none now; they wait for the next time.
    bool Send(const Backend::HostConnection& backend) const;

private:
    std::string folder_;
};

} // namespace Tovak
