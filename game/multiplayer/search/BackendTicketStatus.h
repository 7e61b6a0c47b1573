#pragma once

#include <string>

namespace Tovak {

// How far the search for opponents has come.
enum class BackendTicketStatus
{
    CANCELED, // also anything unknown
    MATCHED,
    WAITING_FOR_PLAYERS,
    WAITING_FOR_SERVER,
    WAITING_FOR_MATCH
};

BackendTicketStatus ReadTicketStatus(const std::string& text);

} // namespace Tovak
