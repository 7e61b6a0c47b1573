#pragma once

#include "engine/content/Asset.h"
#include "engine/content/Fields.h"
#include "engine/text/Localization.h"

#include <memory>
#include <vector>

namespace Tovak {

class ContainerRewardWrapper;
class Reward;

// What one tier is worth.
class TierRewardPairs
{
public:
    int Tier = 0;
    std::vector<int> Positions; // the first and the last place, as players count
    Engine::LocalizedText PositionLocalizedString;
    std::vector<Engine::Inline<Reward>> Rewards;
    std::shared_ptr<Tovak::ContainerRewardWrapper> ContainerRewardWrapper;

    // To give away. Both end with a box that is drawn anew.
    std::vector<std::shared_ptr<Reward>> GetRewards() const;
    std::vector<std::shared_ptr<Reward>> GetOriginalRewards() const; // only to be shown

    void Describe(Engine::Fields& fields);
};

// What the best players of a ladder receive when it is reset.
class RankTierRewards : public Engine::Asset
{
public:
    std::vector<TierRewardPairs> rewardPairs;

    const TierRewardPairs* Find(int tier) const; // the first of several
    std::vector<std::shared_ptr<Reward>> GetTierRewards(int tier) const;

    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
