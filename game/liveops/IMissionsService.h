#pragma once

#include "game/core/IService.h"
#include "game/liveops/missions/DropRatePair.h"
#include "game/liveops/missions/MissionMode.h"

#include <memory>

namespace Tovak {

class MissionAllData;

// The running sets of missions. There are none before the game's clock is set.
class IMissionsService : public IService
{
public:
    // None, and a line in the log, for a set that does not exist.
    virtual std::shared_ptr<MissionAllData> GetMissionAllData(MissionMode mode,
                                                              MissionPeriodicalType period) const = 0;
    // What enemies drop for missions that are still open: pick a pair by its chance, then one of its keys.
    virtual std::vector<DropRatePair> GetActiveMissionsDropStatKeys() const = 0;
    virtual std::vector<std::shared_ptr<MissionAllData>> GetAllMissionAllData() const = 0;
};

} // namespace Tovak
