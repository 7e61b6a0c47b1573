#pragma once

#include "engine/content/Fields.h"
#include "game/items/rewards/Reward.h"

namespace Tovak {

struct PlayerResultData;

// The tokens that a result is worth. Everybody gets the same object, not a copy.
class TokensGenerator : public Engine::Asset
{
public:
    virtual std::shared_ptr<Reward> GetTokensReward(const PlayerResultData& playerResultData) const = 0;
};

class TokensPositionGenerator : public TokensGenerator
{
public:
    std::vector<Engine::Inline<Reward>> tokenRewardsPerPosition; // later places get none

    std::shared_ptr<Reward> GetTokensReward(const PlayerResultData& playerResultData) const override;
    void Describe(Engine::Fields& fields) override;
};

class TokensTeamGenerator : public TokensGenerator
{
public:
    Engine::Inline<Reward> winTokenReward, loseTokenReward;

    std::shared_ptr<Reward> GetTokensReward(const PlayerResultData& playerResultData) const override;
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
