/*
 * Answers what a skill level costs, in skills and in dollars, and how far a bonus has grown by
 * that level. The lookups share MaxSkillLevel as their limit, so a change to it affects prices and
 * bonuses together.
 */
#include "game/items/skills/SkillsProgressionConfig.h"

#include "engine/content/Fields.h"
#include "game/items/data/LevelCurve.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<SkillsProgressionConfig> registration("SkillsProgressionConfig");

} // namespace

int SkillsProgressionConfig::GetSkillsNeededPerLevel(int level) const
{
    return PriceAt(skillsNeededPerLevel, level, MaxSkillLevel);
}

int SkillsProgressionConfig::GetDollarsCostForLevel(int level) const
{
    return PriceAt(dollarsPerLevel, level, MaxSkillLevel);
}

float SkillsProgressionConfig::GetBonusPercentage(int level, float startBonus, float maxBonus) const
{
    return OnCurve(startBonus, maxBonus, LevelShare(level, MaxSkillLevel));
}

void SkillsProgressionConfig::Describe(Engine::Fields& f)
{
    f("MaxSkillLevel", MaxSkillLevel)("skillsNeededPerLevel", skillsNeededPerLevel);
    f("dollarsPerLevel", dollarsPerLevel);
    // Uses MaxSkillLevel and both lists as they stand, so it has to follow the fields above.
    CheckPrices(f, MaxSkillLevel,
                {{"skillsNeededPerLevel", &skillsNeededPerLevel}, {"dollarsPerLevel", &dollarsPerLevel}});
}

} // namespace Tovak
