/*
 * Picks the token reward for a result, by position or by win or loss, and hands out the configured
 * object itself.
 */
#include "game/multiplayer/rules/rewards/TokensGenerator.h"

#include "game/multiplayer/rules/MatchResult.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<TokensPositionGenerator> tokensByPosition("TokensPositionGenerator");
const Engine::RegisterAsset<TokensTeamGenerator> tokensByTeam("TokensTeamGenerator");
} // namespace

std::shared_ptr<Reward>
TokensPositionGenerator::GetTokensReward(const PlayerResultData& playerResultData) const
{
    const size_t position = playerResultData.position;
    // With two entries, position 1 gives the second and position 2 gives null. A negative position
    // turns into a huge size_t and gives null too, so callers must be ready for null.
    return position < tokenRewardsPerPosition.size() ? tokenRewardsPerPosition[position].value : nullptr;
}

void TokensPositionGenerator::Describe(Engine::Fields& f)
{
    f("tokenRewardsPerPosition", tokenRewardsPerPosition);
}

std::shared_ptr<Reward> TokensTeamGenerator::GetTokensReward(const PlayerResultData& playerResultData) const
{
    return (playerResultData.isWin ? winTokenReward : loseTokenReward).value;
}

void TokensTeamGenerator::Describe(Engine::Fields& f)
{
    f("winTokenReward", winTokenReward)("loseTokenReward", loseTokenReward);
}

} // namespace Tovak
