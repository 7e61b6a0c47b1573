/*
 * Turns the backend's status text into the enum.
 */
#include "game/multiplayer/search/BackendTicketStatus.h"

#include <map>

namespace Tovak {

BackendTicketStatus ReadTicketStatus(const std::string& text)
{
    static const std::map<std::string, BackendTicketStatus> statuses = {
        {"Matched", BackendTicketStatus::MATCHED},
        {"WaitingForPlayers", BackendTicketStatus::WAITING_FOR_PLAYERS},
        {"WaitingForServer", BackendTicketStatus::WAITING_FOR_SERVER},
        {"WaitingForMatch", BackendTicketStatus::WAITING_FOR_MATCH},
    };
    const auto found = statuses.find(text);
    // The comparison is exact, so "matched" in lower case counts as unknown. Unknown text gives
    // CANCELED, on which the matchmaking provider ends the search instead of polling on.
    return found == statuses.end() ? BackendTicketStatus::CANCELED : found->second;
}

} // namespace Tovak
