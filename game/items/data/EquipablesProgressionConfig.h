#pragma once

#include "engine/content/Asset.h"

#include <vector>

namespace Tovak {

// How accessories grow, and what their levels cost.
class EquipablesProgressionConfig : public Engine::Asset
{
public:
    int MaxEquipableLevel = 10;                // levels 0 to 9
    int MaxLevelBonusMultiplier = 2;           // of the bonuses, at the last level
    std::vector<int> equipablesNeededPerLevel; // to reach each level
    std::vector<int> dollarsPerLevel;

    int GetEquipablesNeededPerLevel(int level) const;
    int GetDollarsCostForLevel(int level) const;

    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
