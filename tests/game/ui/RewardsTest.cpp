/*
 * Follows a reward through the interface: a slot shows it, bursts of particles fly from the slot
 * to the currency counters, and a comparer sorts rewards for display. Prize is a reward whose
 * kind, amount and order the test picks. The bursts live under the ParticlesUIService object,
 * where finished ones stay switched off until they are needed again, so the tests count active
 * ones and all of them separately.
 */
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/UiParticles.h"
#include "game/items/ResourcesService.h"
#include "game/items/rewards/Reward.h"
#include "game/liveops/StatsService.h"
#include "game/ui/framework/currencies/ResourcesUIController.h"
#include "game/ui/framework/rewards/ParticlesUIService.h"
#include "game/ui/framework/rewards/RewardComparer.h"
#include "game/ui/framework/rewards/RewardSlotUI.h"
#include "tests/game/PartialGame.h"
#include "tests/game/core/FakeSaveService.h"
#include "tests/game/core/FakeTutorialService.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace Tovak;

namespace {

// Granting reports success but gives nothing, so the counters move only when a test pays into the
// wallet itself.
struct Prize : Reward
{
    // The amount belongs to the base class, so it can't stand in the initialiser list and is set
    // in the body, with this-> because the parameter hides it.
    Prize(RewardType type, int amount, int order = 0) : type(type), order(order) { this->amount = amount; }
    RewardType GetRewardType() const override { return type; }
    int GetOrder() const override { return order; }
    std::shared_ptr<Sprite> GetIcon() const override { return Content::Get<Sprite>("GiftIcon"); }
    bool GrantReward() override { return true; }
    void ShowInfoUI() override { ++looks; }
    // Makes a new object at each call. The slot takes it in under its Glow and has to remove it
    // when the reward is consumed.
    SceneObject* GetBackgroundObject() override { return &World::Get().AddObject("Swirl"); }
    std::shared_ptr<Reward> GetCopy() override { return std::make_shared<Prize>(type, amount, order); }
    void Describe(Fields&) override {}
    RewardType type;
    int order, looks = 0;
};

struct RewardsTest : testing::Test, Test::PartialGame
{
    // With false, only bursts in flight are found; without it, those that are switched off count
    // too.
    size_t CountBursts() { return bursts.Object().FindAllInChildren<UiParticles>(false).size(); }
    ParticlesUIService& bursts = Add<ParticlesUIService>("CurrencyBursts");
    RewardSlotUI& slot = Add<RewardSlotUI>("RewardSlot");
};

} // namespace

TEST_F(RewardsTest, ASlotShowsItsRewardUntilItIsConsumed)
{
    const auto chest = std::make_shared<Prize>(RewardType::CONTAINER, 25);
    slot.Activate(false);
    slot.Setup(chest);
    slot.Activate(true);
    EXPECT_EQ(finger.Text("Amount"), "x25");
    world.Frame();
    finger.Tap("Card");
    EXPECT_EQ(chest->looks, 1);
    // The same reward again, now with both flags set: the background appears and the card no
    // longer takes taps.
    slot.Setup(chest, true, true);
    world.Frame();
    SceneObject& glow = finger.Find("RewardSlot/Glow");
    EXPECT_EQ(glow.ChildCount(), 1u);
    EXPECT_FALSE(finger.IsInteractable("Card"));
    // Told to the reward and not to the slot, which has to hear of it and fade by itself.
    chest->OnConsumed();
    EXPECT_EQ(glow.ChildCount(), 0u);
    EXPECT_LT(finger.Find("Amount").Find<Label>()->Alpha(), 1);
    slot.PlayGrantRewardParticles(); // no currency
    EXPECT_EQ(CountBursts(), 0u);
    slot.Activate(false);
    EXPECT_EQ(slot.Reward(), nullptr);
}

TEST_F(RewardsTest, CoinsFlyToTheirCounterAndAreUsedAgain)
{
    ServiceProvider::AddOrReplaceService<ISaveService>(std::make_shared<FakeSaveService>());
    ServiceProvider::AddOrReplaceService<ITutorialService>(std::make_shared<FakeTutorialService>());
    ServiceProvider::AddOrReplaceService<IStatsService>(std::make_shared<StatsService>());
    auto wallet = std::make_shared<ResourcesService>();
    ServiceProvider::AddOrReplaceService<IResourcesService>(wallet);
    auto& counters = Add<ResourcesUIController>("CurrencyCounters");
    wallet->AddDollars(1250);
    EXPECT_EQ(finger.Text("Dollars"), "1250");
    // There is no counter for tokens, and asking for one gives null rather than another counter.
    EXPECT_EQ(counters.GetCurrencyUITransform(PaymentType::TOKEN), nullptr);

    world.Frame();
    slot.Setup(std::make_shared<Prize>(RewardType::DOLLARS, 100));
    slot.Activate(true);
    slot.PlayGrantRewardParticles();
    // The first burst is still flying, so it can't be used for this one and a second is made.
    slot.PlayGrantRewardParticles();
    EXPECT_EQ(CountBursts(), 2u);
    Advance(2);
    EXPECT_EQ(CountBursts(), 0u);
    slot.PlayGrantRewardParticles();
    // Three bursts played, but only two objects: the third play took one of the two that had
    // finished.
    EXPECT_EQ(bursts.Object().FindAllInChildren<UiParticles>().size(), 2u);
    slot.Activate(false); // the screen closes in mid-flight
    // Far less than the two seconds given to the bursts above, so the burst must be cut short when
    // its slot closes, not left to fly on.
    Advance(0.04);
    EXPECT_EQ(CountBursts(), 0u);

    counters.Object().SetActive(false);
    // Paid in while the counter is hidden and out of the provider. It must catch up when it is
    // shown again: 1250 + 1 = 1251.
    wallet->AddDollars(1);
    EXPECT_FALSE(ServiceProvider::ContainsService<IResourcesUIService>());
    counters.Object().SetActive(true);
    EXPECT_EQ(finger.Text("Dollars"), "1251");
}

TEST(Rewards, AreShownInTheOrderOfTheirKinds)
{
    std::vector<std::shared_ptr<Reward>> rewards;
    // The amount equals the order, so the amounts tell who stands where: 2, 0, 1 becomes 0, 1, 2.
    // All are gems, so the kind can't decide.
    for (const int order : {2, 0, 1})
        rewards.push_back(std::make_shared<Prize>(RewardType::GEMS, order, order));
    std::sort(rewards.begin(), rewards.end(), RewardComparer());
    EXPECT_EQ(rewards.front()->Amount(), 0);
    EXPECT_EQ(rewards.back()->Amount(), 2);
}
