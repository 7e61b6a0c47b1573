#pragma once

#include "game/core/stats/StatKey.h"
#include "game/liveops/missions/MissionPeriodicalType.h"

#include <vector>

namespace Tovak {

// What enemies may drop for the missions of a period.
struct DropRatePair
{
    MissionPeriodicalType perdioType = MissionPeriodicalType::DAILY;
    float dropChance = 0;
    std::vector<StatKey> statKeys;
};

} // namespace Tovak
