#pragma once

#include "game/core/IService.h"
#include "game/liveops/StatKey.h"

#include <memory>
#include <vector>

namespace Tovak {

class MissionAllData;

enum class MissionMode
{
    SINGLEPLAYER,
    ONLINE
};

enum class MissionPeriodicalType
{
    DAILY,
    WEEKLY,
    MONTHLY
};

// What the missions of a period ask enemies to drop, and how likely that is.
struct DropRatePair
{
    MissionPeriodicalType perdioType = MissionPeriodicalType::DAILY;
    float dropChance = 0;
    std::vector<StatKey> statKeys;
};

// The sets of missions that the player works on.
class IMissionsService : public IService
{
public:
    virtual std::shared_ptr<MissionAllData> GetMissionAllData(MissionMode mode,
                                                              MissionPeriodicalType period) = 0;
    virtual std::vector<DropRatePair> GetActiveMissionsDropStatKeys() const = 0;
    virtual std::vector<std::shared_ptr<MissionAllData>> GetAllMissionAllData() const = 0;
};

} // namespace Tovak
