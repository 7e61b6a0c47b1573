#pragma once

#include "engine/content/Asset.h"
#include "game/items/rewards/RewardType.h"

#include <vector>

namespace Tovak {

// The order in which players see the kinds of rewards.
class RewardsOrderConfig : public Engine::Asset
{
public:
    std::vector<RewardType> rewardsOrdered;

    int GetOrder(RewardType type) const; // a kind that is not listed ranks with the first
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
