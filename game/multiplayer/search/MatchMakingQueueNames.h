/*
 * Holds the backend's queue names as constants and declares the lookups between them and
 * MatchMakingQueueType; names and enumerators need not be spelled alike.
 */
#pragma once

#include "game/multiplayer/search/MatchMakingQueueType.h"

#include <string>

namespace Tovak {

// The queues' names at the backend.
struct MatchMakingQueueNames
{
    static constexpr const char* DEBUG_FFO_1pl = "Debug_FFO_1pl";
    static constexpr const char* DEBUG_FFO_2pl = "Debug_FFO_2pl";
    static constexpr const char* DEBUG_FFO_3pl = "Debug_FFO_3pl";
    static constexpr const char* DEBUG_FFO_4pl = "Debug_FFO_4pl";
    static constexpr const char* Q_1v1 = "Q_1v1";
    static constexpr const char* Q_3v3 = "Q_3v3";
    // Case counts in the lookup: "Q_Free_For_All" gives the queue, while "Q_FREE_FOR_ALL" gives
    // NO_QUEUE.
    static constexpr const char* Q_FREE_FOR_ALL = "Q_Free_For_All";
    static constexpr const char* Q_SURVIVAL = "Q_Survival";
    static constexpr const char* Q_1v1_Test = "Q_1v1_TEST";

    static std::string GetQueueName(MatchMakingQueueType type); // none for the debug queues
    static MatchMakingQueueType GetQueueTypeFromName(const std::string& name);
};

} // namespace Tovak
