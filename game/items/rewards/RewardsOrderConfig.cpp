/*
 * Turns a configured list of reward kinds into sort ranks.
 */
#include "game/items/rewards/RewardsOrderConfig.h"

#include "engine/content/Fields.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<RewardsOrderConfig> registration("RewardsOrderConfig");

} // namespace

int RewardsOrderConfig::GetOrder(RewardType type) const
{
    const auto found = std::find(rewardsOrdered.begin(), rewardsOrdered.end(), type);
    // The rank is the zero-based position of the first match: in WEAPON, GEMS, XP, the kind XP
    // ranks 2.
    return found == rewardsOrdered.end() ? 0 : static_cast<int>(found - rewardsOrdered.begin());
}

void RewardsOrderConfig::Describe(Engine::Fields& f)
{
    f("rewardsOrdered", rewardsOrdered);
}

} // namespace Tovak
