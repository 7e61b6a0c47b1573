/*
 * Turns a player's match result into a list of rewards. The base generator makes dollars and
 * experience from the kills and the win, and adds tokens if there are any. The two derived ones
 * call it first, then raise the dollars by place or by win, and append a box. They share
 * dollarRewardTemp, which points to the dollar reward already in the list.
 */
#include "game/multiplayer/rules/rewards/MultiplayerMatchRewardsGenerator.h"

#include "game/items/rewards/ContainerRewardWrapper.h"
#include "game/items/rewards/RewardContainer.h"
#include "game/multiplayer/rules/MatchResult.h"
#include "game/multiplayer/rules/rewards/TokensGenerator.h"

#include <algorithm>

namespace Tovak {

using Engine::Fields;

namespace {
const Engine::RegisterAsset<MultiplayerMatchRewardPositionGenerator>
    rewardsByPosition("MultiplayerMatchRewardPositionGenerator");
const Engine::RegisterAsset<MultiplayerMatchRewardTeamGenerator>
    rewardsByTeam("MultiplayerMatchRewardTeamGenerator");
} // namespace

MultiplayerMatchRewardsGenerator::Rewards
MultiplayerMatchRewardsGenerator::GetRewards(const PlayerResultData& resultData)
{
    // The copy keeps the configured base unchanged from one match to the next. With a base of 100,
    // 10 dollars a kill and 5 kills, it ends at 150.
    dollarRewardTemp = dollarRewardBase->GetCopy();
    dollarRewardTemp->AddAmount(killDollars * resultData.killCount);
    const auto experience = (resultData.isWin ? winExpReward : loseExpReward)->GetCopy();
    experience->AddAmount(expKills * resultData.killCount);
    Rewards rewards{dollarRewardTemp, experience};
    // The generator may give nothing, so the list has two or three entries here, and the position
    // of later ones isn't fixed.
    if (const auto tokens = tokensGenerator->GetTokensReward(resultData))
        rewards.push_back(tokens);
    return rewards;
}

void MultiplayerMatchRewardsGenerator::Describe(Fields& f)
{
    f("dollarRewardBase", dollarRewardBase)("killDollars", killDollars)("expKills", expKills);
    f("winExpReward", winExpReward)("loseExpReward", loseExpReward)("tokensGenerator", tokensGenerator);
    // GetRewards uses all of these without testing them for null, hence the checks.
    f.Check(static_cast<bool>(dollarRewardBase), "dollarRewardBase", "a reward");
    f.Check(winExpReward && loseExpReward, "winExpReward", "experience, as loseExpReward");
    f.Check(tokensGenerator != nullptr, "tokensGenerator", "the name of a generator");
}

MultiplayerMatchRewardsGenerator::Rewards
MultiplayerMatchRewardPositionGenerator::GetRewards(const PlayerResultData& resultData)
{
    // Must come first: it replaces dollarRewardTemp, and a bonus added before would go to the
    // previous call's reward.
    Rewards rewards = MultiplayerMatchRewardsGenerator::GetRewards(resultData);
    const int position = resultData.position;
    // Both ends of a range belong to it, and the first that fits is taken. With ranges 0 to 0 and
    // 1 to 3, place 2 gets the second amount; place 4 gets no extra dollars.
    const auto found = std::ranges::find_if(dollarRewards, [position](const PositionDollarReward& reward) {
        return reward.positionsRange[0] <= position && position <= reward.positionsRange[1];
    });
    if (found != dollarRewards.end())
        dollarRewardTemp->AddAmount(found->amount);
    const auto& boxes = positionContainerRewardWrappers;
    // Places beyond the last box share it: with three boxes, places 2 and 7 both get box 2.
    rewards.push_back(boxes[std::min<size_t>(resultData.position, boxes.size() - 1)]->GetRewardContainer());
    return rewards;
}

void MultiplayerMatchRewardPositionGenerator::PositionDollarReward::Describe(Fields& f)
{
    f("positionsRange", positionsRange)("amount", amount);
}

void MultiplayerMatchRewardPositionGenerator::Describe(Fields& f)
{
    MultiplayerMatchRewardsGenerator::Describe(f);
    f("dollarRewards", dollarRewards);
    f("positionContainerRewardWrappers", positionContainerRewardWrappers);
    // An empty list would have no last box to fall back on, and size() - 1 would wrap to a huge
    // number.
    f.Check(!positionContainerRewardWrappers.empty(), "positionContainerRewardWrappers", "at least one");
}

MultiplayerMatchRewardsGenerator::Rewards
MultiplayerMatchRewardTeamGenerator::GetRewards(const PlayerResultData& resultData)
{
    Rewards rewards = MultiplayerMatchRewardsGenerator::GetRewards(resultData);
    // Raises the dollars already in the list, so no further entry is made for the bonus.
    dollarRewardTemp->AddAmount(resultData.isWin ? winDollarsRewardAmount : loseDollarsRewardAmount);
    rewards.push_back(
        (resultData.isWin ? winContainerRewardWrapper : loseContainerRewardWrapper)->GetRewardContainer());
    return rewards;
}

void MultiplayerMatchRewardTeamGenerator::Describe(Fields& f)
{
    MultiplayerMatchRewardsGenerator::Describe(f);
    f("winDollarsRewardAmount", winDollarsRewardAmount)("loseDollarsRewardAmount", loseDollarsRewardAmount);
    f("winContainerRewardWrapper", winContainerRewardWrapper);
    f("loseContainerRewardWrapper", loseContainerRewardWrapper);
    // Either box may be needed, depending on isWin, so both must be set; a missing one is reported
    // under the winner's field.
    f.Check(winContainerRewardWrapper && loseContainerRewardWrapper, "winContainerRewardWrapper",
            "a box's name, as loseContainerRewardWrapper");
}

} // namespace Tovak
