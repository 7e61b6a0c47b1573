#include "game/campaign/maps/RewardsConfig.h"
#include "tests/game/PartialGame.h"

#include <gmock/gmock.h>

using namespace Tovak;
using testing::ElementsAre;
using testing::Pair;

namespace {
struct DropsTest : testing::Test, Test::PartialGame
{
};
} // namespace

TEST_F(DropsTest, OnlyTheFirstDollarsGetTheHerosBonus)
{
    const auto dollars = Engine::Content::Get<ItemData>("DollarItem");
    const auto gems = Engine::Content::Get<ItemData>("GemItem");
    RewardsConfig config;
    config.enemyDrops = {
        {{gems}, {3, 3}, 1}, {{dollars}, {10, 10}, 1}, {{dollars}, {10, 10}, 1}, {{gems}, {9, 9}, 0}};
    const struct
    {
        float bonus;
        int first;
    } cases[] = {{0, 10}, {0.8f, 10}, {1, 10}, {1.25f, 12}, {2, 20}}; // 2.5 rounds to the even 2
    for (const auto& [bonus, first] : cases) {
        pockets->given.clear();
        EXPECT_EQ(config.GrantAndGetEnemyDropItemRewards(false, bonus).size(), 3u);
        EXPECT_THAT(pockets->given,
                    ElementsAre(Pair("GemItem", 3), Pair("DollarItem", first), Pair("DollarItem", 10)));
    }
    EXPECT_TRUE(config.GrantAndGetEnemyDropItemRewards(true, 2).empty());
}
