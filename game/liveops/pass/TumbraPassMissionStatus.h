#pragma once

namespace Tovak {

// How the pass screen shows one reward of a mission.
enum class TumbraPassMissionStatus
{
    LOCKED,
    UNLOCKED,
    CLAIMABLE,
    FREE_CLAIMED,
    GOLDEN_CLAIMED
};

} // namespace Tovak
