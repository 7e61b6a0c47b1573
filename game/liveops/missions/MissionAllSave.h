#pragma once

#include "game/core/time/DateTimeSimple.h"
#include "game/liveops/missions/MissionSave.h"

#include <vector>

namespace Tovak {

// A set of missions in the save.
struct MissionAllSave
{
    int mode = 0;
    bool isClaimed = false;
    DateTimeSimple expirationDate;
    std::vector<MissionSave> missionSaves;
    int containerQuality = 0;
    int containerType = 0;
    bool notification = false;
    void Describe(Engine::Fields& fields);
};

} // namespace Tovak
