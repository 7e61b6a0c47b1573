#pragma once

#include "game/core/time/DateTime.h"
#include "game/multiplayer/search/RankEntryData.h"

#include <vector>

namespace Tovak {

// The top of a ladder, as it was last read.
struct RankInfo
{
    Tovak::RankName RankName = {};
    DateTime ResetTime; // UTC; the first date there is for a ladder that is never reset
    std::vector<RankEntryData> RankEntries;
};

} // namespace Tovak
