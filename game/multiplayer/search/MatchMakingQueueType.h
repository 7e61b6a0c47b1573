#pragma once

#include <cstdint>

namespace Tovak {

// The queues in which players wait for opponents.
enum class MatchMakingQueueType : int32_t
{
    NO_QUEUE,
    DEBUG_FFO_1pl,
    DEBUG_FFO_2pl,
    DEBUG_FFO_3pl,
    DEBUG_FFO_4pl,
    Q_1v1,
    Q_3v3,
    Q_FREE_FOR_ALL,
    Q_SURVIVAL,
    Q_1v1_Test
};

} // namespace Tovak
