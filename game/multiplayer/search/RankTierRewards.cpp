/*
 * Finds what a tier is worth and builds its rewards from the asset's data. GetTierRewards goes
 * through Find to GetRewards, which copies the fixed rewards, while GetOriginalRewards hands out
 * the asset's own objects, so changing one of those changes the asset. Both use the box without a
 * null test and rely on the check in Describe.
 */
#include "game/multiplayer/search/RankTierRewards.h"

#include "game/items/rewards/ContainerRewardWrapper.h"
#include "game/items/rewards/RewardContainer.h"

#include <algorithm>

namespace Tovak {

namespace {
const Engine::RegisterAsset<RankTierRewards> registration("RankTierRewards");
}

std::vector<std::shared_ptr<Reward>> TierRewardPairs::GetRewards() const
{
    std::vector<std::shared_ptr<Reward>> rewards;
    for (const auto& reward : Rewards)
        rewards.push_back(reward->GetCopy());
    // Added to the fixed rewards: two of them make a list of three.
    rewards.push_back(ContainerRewardWrapper->GetRewardContainer());
    return rewards;
}

std::vector<std::shared_ptr<Reward>> TierRewardPairs::GetOriginalRewards() const
{
    std::vector<std::shared_ptr<Reward>> rewards;
    for (const auto& reward : Rewards)
        rewards.push_back(reward.value);
    rewards.push_back(ContainerRewardWrapper->GetRewardContainer());
    return rewards;
}

void TierRewardPairs::Describe(Engine::Fields& f)
{
    f("Tier", Tier)("Positions", Positions)("PositionLocalizedString", PositionLocalizedString);
    f("Rewards", Rewards)("ContainerRewardWrapper", ContainerRewardWrapper);
    f.Check(Tier > 0, "Tier", "at least 1: 0 stands for no reward");
    // Place 1 alone is {1, 1} and places 2 to 5 are {2, 5}; {5, 2} and {3} fail the check.
    f.Check(Positions.size() == 2 && Positions[0] <= Positions[1], "Positions",
            "the first and the last place");
    f.Check(ContainerRewardWrapper != nullptr, "ContainerRewardWrapper", "the name of a random box");
}

const TierRewardPairs* RankTierRewards::Find(int tier) const
{
    // Compares the Tier field and not the index, so the pairs may lie in any order.
    const auto found = std::ranges::find(rewardPairs, tier, &TierRewardPairs::Tier);
    return found == rewardPairs.end() ? nullptr : &*found;
}

std::vector<std::shared_ptr<Reward>> RankTierRewards::GetTierRewards(int tier) const
{
    const TierRewardPairs* pair = Find(tier);
    // An unknown tier gives an empty list, without even a box.
    return pair ? pair->GetRewards() : std::vector<std::shared_ptr<Reward>>();
}

void RankTierRewards::Describe(Engine::Fields& f)
{
    f("rewardPairs", rewardPairs);
}

} // namespace Tovak
