#include "game/items/rewards/Reward.h"
#include "game/liveops/ICashShopService.h"
#include "game/liveops/shop/CashShopItemInfo.h"
#include "tests/game/PartialGame.h"

#include <gmock/gmock.h>

using namespace Tovak;

namespace {

struct ItemRewardTest : testing::Test, Test::PartialGame
{
};

} // namespace

TEST_F(ItemRewardTest, AnItemDecidesWhatKindOfRewardItIs)
{
    const struct
    {
        const char* item;
        RewardType type;
        bool isValid;
    } cases[] = {{"Slugger", RewardType::WEAPON, true},     {"RedCollar", RewardType::EQUIPABLE, true},
                 {"Thruster", RewardType::SKILL, true},     {"KingHat", RewardType::SKIN, true},
                 {"DazuCard", RewardType::CURRENCY, false}, {"GemItem", RewardType::GEMS, true},
                 {"TokenItem", RewardType::TOKEN, false},   {"DollarItem", RewardType::DOLLARS, true},
                 {"NuriHero", RewardType::DOLLARS, false}};
    for (const auto& [item, type, isValid] : cases) {
        const Reward reward(Engine::Content::Get<ItemData>(item), 2);
        EXPECT_EQ(reward.GetRewardType(), type) << item;
        EXPECT_EQ(reward.Validate(), isValid) << item;
    }
    Reward prize(Engine::Content::Get<ItemData>("GemItem"), 40);
    prize.MultiplyAmount(2);
    EXPECT_TRUE(prize.GetCopy()->GrantReward());
    EXPECT_THAT(pockets->given, testing::ElementsAre(testing::Pair("GemItem", 80)));
}

TEST_F(ItemRewardTest, ABoxTellsWhatItMayHold)
{
    ServiceProvider::AddOrReplaceService(Engine::Instantiate("LiveOpsServices").Find<ICashShopService>());
    const auto silver = boxes->GetContainerOriginal(ContainerType::WEAPON, WeaponQuality::RARE);
    std::vector<std::string> amounts;
    for (const CashShopItemInfo& info : silver->GetContentInfoData())
        amounts.push_back(info.Amount);
    EXPECT_THAT(amounts, testing::ElementsAre("2-5", "5-10", "3-7", "120-201", "3-6"));
    const auto welcome = boxes->GetContainerOriginal(ContainerType::TUTORIAL, WeaponQuality::EPIC);
    EXPECT_EQ(welcome->GetContentInfoData().front().Amount, "2");
}
