#pragma once

#include "engine/content/Asset.h"

#include <vector>

namespace Tovak {

// How skills grow, and what their levels cost.
class SkillsProgressionConfig : public Engine::Asset
{
public:
    int MaxSkillLevel = 20;                // levels 0 to 19
    std::vector<int> skillsNeededPerLevel; // to reach each level
    std::vector<int> dollarsPerLevel;

    int GetSkillsNeededPerLevel(int level) const;
    int GetDollarsCostForLevel(int level) const;
    float GetBonusPercentage(int level, float startBonus, float maxBonus) const;

    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
