/*
 * Declares how a match result becomes a list of rewards. The base class holds the settings that
 * both derived classes inherit, and callers go through the virtual GetRewards, which one derived
 * class bases on the finishing position and the other on winning or losing. GetRewards is not
 * const, and a generator carries dollarRewardTemp from one call to the next.
 */
#pragma once

#include "engine/content/Fields.h"
#include "game/items/rewards/RewardExperience.h"

namespace Tovak {

class ContainerRewardWrapper;
class TokensGenerator;
struct PlayerResultData;

// What a match pays: dollars, experience, tokens and a box.
class MultiplayerMatchRewardsGenerator : public Engine::Asset
{
public:
    using Rewards = std::vector<std::shared_ptr<Reward>>;

    Engine::Inline<Reward> dollarRewardBase;
    int killDollars = 0, expKills = 0; // for each kill
    Engine::Inline<RewardExperience> winExpReward, loseExpReward;
    std::shared_ptr<TokensGenerator> tokensGenerator;

    virtual Rewards GetRewards(const PlayerResultData& resultData);
    void Describe(Engine::Fields& fields) override;

protected:
    std::shared_ptr<Reward> dollarRewardTemp; // the one in the list made last
};

class MultiplayerMatchRewardPositionGenerator : public MultiplayerMatchRewardsGenerator
{
public:
    struct PositionDollarReward
    {
        std::array<int, 2> positionsRange{}; // first and last, from 0
        int amount = 0;

        void Describe(Engine::Fields& fields);
    };
    // Order matters where ranges overlap: with 0 to 0 ahead of 0 to 9, position 0 takes the narrow
    // entry; the other way round the wide one would win.
    std::vector<PositionDollarReward> dollarRewards; // the first that fits counts
    std::vector<std::shared_ptr<ContainerRewardWrapper>> positionContainerRewardWrappers;

    Rewards GetRewards(const PlayerResultData& resultData) override;
    void Describe(Engine::Fields& fields) override;
};

class MultiplayerMatchRewardTeamGenerator : public MultiplayerMatchRewardsGenerator
{
public:
    int winDollarsRewardAmount = 0, loseDollarsRewardAmount = 0;
    std::shared_ptr<ContainerRewardWrapper> winContainerRewardWrapper, loseContainerRewardWrapper;

    Rewards GetRewards(const PlayerResultData& resultData) override;
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
