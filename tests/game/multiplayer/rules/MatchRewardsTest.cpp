#include "game/items/containers/Container.h"
#include "game/items/containers/ContainerChanceGenerator.h"
#include "game/items/data/ItemData.h"
#include "game/items/rewards/ContainerRewardWrapper.h"
#include "game/items/rewards/RewardContainer.h"
#include "game/multiplayer/rules/GameModeConfig.h"
#include "game/multiplayer/rules/MatchResult.h"
#include "game/multiplayer/rules/rewards/MultiplayerMatchRewardsGenerator.h"
#include "game/multiplayer/rules/rewards/RankGenerator.h"
#include "game/multiplayer/rules/rewards/TokensGenerator.h"
#include "tests/game/PartialGame.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace Tovak;

namespace {

PlayerResultData Result(int place, int kills, bool isWin = false)
{
    PlayerResultData result;
    result.position = static_cast<uint8_t>(place);
    result.killCount = static_cast<uint8_t>(kills);
    result.isWin = isWin;
    return result;
}

struct MatchRewardsTest : testing::Test, Test::PartialGame
{
    static std::shared_ptr<GameModeConfig> Mode(const char* name)
    {
        return Content::Get<GameModeConfig>(name);
    }
    // Dollars, experience, tokens (0 when there are none), and whether a box comes last.
    static std::vector<int> Paid(const GameModeConfig& mode, const PlayerResultData& result)
    {
        std::vector<int> paid{0, 0, 0, 0};
        for (const auto& reward : mode.GetRewards(result))
            switch (reward->GetRewardType()) {
            case RewardType::DOLLARS:
                paid[0] = reward->Amount();
                break;
            case RewardType::XP:
                paid[1] = reward->Amount();
                break;
            case RewardType::TOKEN:
                paid[2] = reward->Amount();
                break;
            case RewardType::CONTAINER:
                paid[3] = 1;
                break;
            default:
                ADD_FAILURE();
            }
        return paid;
    }
};

} // namespace

TEST_F(MatchRewardsTest, PlacesAndVictoriesPay)
{
    const struct
    {
        const char* mode;
        PlayerResultData result;
        std::vector<int> paid;
        int rankPoints;
    } cases[] = {
        {"FREE_FOR_ALL", Result(0, 10, true), {250, 100, 3, 1}, 30},
        {"FREE_FOR_ALL", Result(1, 3), {150, 35, 2, 1}, 20},
        {"FREE_FOR_ALL", Result(2, 0), {120, 20, 1, 1}, 10},
        {"SURVIVAL", Result(3, 0), {100, 20, 0, 1}, 0},
        {"SURVIVAL", Result(10, 1), {110, 25, 0, 1}, 0},
        {"SURVIVAL", Result(255, 0), {100, 20, 0, 1}, 0},
        {"ONE_V_ONE", Result(0, 3, true), {160, 65, 2, 1}, 25},
        {"THREE_V_THREE", Result(1, 0), {80, 20, 1, 1}, 5},
    };
    for (const auto& c : cases) {
        RankName ladder = {};
        EXPECT_EQ(Paid(*Mode(c.mode), c.result), c.paid) << c.mode << int{c.result.position};
        EXPECT_EQ(Mode(c.mode)->GetRankBonus(c.result, ladder), c.rankPoints);
        EXPECT_EQ(ladder, Mode(c.mode)->RankName);
    }
}

TEST_F(MatchRewardsTest, EachResultHasItsOwnDollarsAndSharesItsTokens)
{
    const auto first = Mode("FREE_FOR_ALL")->GetRewards(Result(0, 2));
    const auto second = Mode("FREE_FOR_ALL")->GetRewards(Result(0, 5));
    EXPECT_EQ(first[0]->Amount(), 170);
    EXPECT_EQ(second[0]->Amount(), 200);
    EXPECT_NE(first[0], second[0]);
    EXPECT_EQ(first[2], second[2]);
}

TEST_F(MatchRewardsTest, WhoeverComesAfterTheLastBoxGetsTheSameOne)
{
    MultiplayerMatchRewardPositionGenerator generator;
    generator.dollarRewardBase.value = std::make_shared<Reward>(Content::Get<ItemData>("DollarItem"), 1);
    generator.winExpReward.value = generator.loseExpReward.value = std::make_shared<RewardExperience>(1);
    generator.tokensGenerator = std::make_shared<TokensPositionGenerator>();
    for (const WeaponQuality quality : {WeaponQuality::EPIC, WeaponQuality::RARE, WeaponQuality::COMMON}) {
        const auto box = std::make_shared<ContainerRewardWrapper>();
        box->ContainerChanceGenerator = std::make_shared<ContainerChanceGenerator>();
        box->ContainerChanceGenerator->dropChances = {{quality, 1, {ContainerType::WEAPON}}};
        generator.positionContainerRewardWrappers.push_back(box);
    }
    for (const auto& [place, quality] :
         {std::pair(0, WeaponQuality::EPIC), {1, WeaponQuality::RARE}, {10, WeaponQuality::COMMON}}) {
        const auto rewards = generator.GetRewards(Result(place, 0));
        ASSERT_EQ(rewards.size(), 3u) << "no tokens";
        EXPECT_EQ(dynamic_cast<RewardContainer&>(*rewards.back()).Container()->Quality, quality) << place;
    }
}
