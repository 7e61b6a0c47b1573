/*
 * Computes hourly patrol rates as a straight line between two configured values.
 */
#include "game/liveops/patrol/PatrolDatabase.h"

#include "engine/content/Fields.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<PatrolDatabase> registration("PatrolDatabase");
}

float PatrolDatabase::LinearReward::GetReward(int level) const
{
    // From 100 to 300 with maxLevel 50, level 25 gives 200 and level 80 still 300. The division is
    // why Describe checks maxLevel.
    const float share = std::clamp(static_cast<float>(level) / static_cast<float>(maxLevel), 0.0f, 1.0f);
    const float added = static_cast<float>(maxValue - minValue) * share;
    return static_cast<float>(minValue) + added;
}

void PatrolDatabase::Describe(Engine::Fields& f)
{
    f("dollarsRewards", dollarsRewards)("experienceRewards", experienceRewards);
}

void PatrolDatabase::LinearReward::Describe(Engine::Fields& f)
{
    f("minValue", minValue)("maxValue", maxValue)("maxLevel", maxLevel);
    f.Check(maxLevel > 0, "maxLevel", "at least 1");
}

} // namespace Tovak
