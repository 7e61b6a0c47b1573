#include "game/campaign/maps/RewardsConfig.h"

#include "engine/content/Fields.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<RewardsConfig> registration("RewardsConfig");
}

void RewardsConfig::Describe(Engine::Fields& f)
{
    f("Difficulty", Difficulty)("enemyExperience", enemyExperience)("bossExperience", bossExperience);
}

} // namespace Tovak
