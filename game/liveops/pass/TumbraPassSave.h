#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Engine {
class Fields;
}

namespace Tovak {

struct TumbraPassMissionSave
{
    std::string GUID;
    bool IsUnlocked = false, IsCompleted = false;
    bool IsFreeRewardClaimed = false, IsGoldenRewardClaimed = false;
    uint32_t CurrentProgress = 0;
    void Describe(Engine::Fields& fields);
};

// The season pass in the save.
struct TumbraPassSave
{
    std::string seasonId;
    bool hasUnlockedGoldenPass = false;
    std::vector<TumbraPassMissionSave> missionSavesList;
    int currentMissionIndex = 0;
    bool notification = false;
    std::string otherSeason; // the record of the one before; empty for none
    void Describe(Engine::Fields& fields);
};

} // namespace Tovak
