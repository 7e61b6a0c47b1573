#pragma once

#include <cstdint>
#include <string>

namespace Engine {
class Fields;
}

namespace Tovak {

// One mission in the save.
struct MissionSave
{
    std::string GUID;
    bool IsCompleted = false;
    int currentVariantIndex = 0;
    int period = 0;
    uint32_t currentProgress = 0;
    bool rewardWasClamied = false;
    void Describe(Engine::Fields& fields);
};

} // namespace Tovak
