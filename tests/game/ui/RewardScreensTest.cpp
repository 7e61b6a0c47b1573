/*
 * Plays the reward screens as a player would: a test adds a screen, lets time pass with Advance,
 * taps objects by their path and then reads what is shown or given. Services that a screen looks
 * up are registered before the screen is added, as it may ask for them as soon as it wakes. State
 * is kept outside the screen, in the wheel manager, the patrol service or the clock, so a test can
 * change it behind the screen's back and see whether the screen follows. Videos only keeps its
 * callbacks, so the test itself decides when an ad pays out and when it closes.
 */
#include "engine/content/Content.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/UiParticles.h"
#include "game/items/progress/UpgradeKinds.h"
#include "game/items/progress/UpgradesService.h"
#include "game/items/rewards/Reward.h"
#include "game/liveops/IPatrolService.h"
#include "game/liveops/pass/TumbraPassSeasonData.h"
#include "game/liveops/pass/TumbraPassService.h"
#include "game/liveops/wheel/FortuneWheelManager.h"
#include "game/online/ads/RewardedADsService.h"
#include "game/ui/framework/popups/ConfirmPanel.h"
#include "game/ui/framework/rewards/ParticlesUIService.h"
#include "game/ui/screens/pass/TumbraPassUIController.h"
#include "game/ui/screens/patrol/PatrolQuickEarningsUIController.h"
#include "game/ui/screens/result/ResultUIController.h"
#include "game/ui/screens/upgrades/UpgradeIconUI.h"
#include "game/ui/screens/upgrades/UpgradeListingElement.h"
#include "game/ui/screens/wheel/FortuneWheelUiController.h"
#include "tests/game/liveops/LiveOpsGame.h"

#include <gmock/gmock.h>

using namespace Engine;
using namespace Tovak;
using testing::ElementsAre;

namespace {

// IsRewardedAdAvailable is true even while hasVideo is false, so a screen can offer a video that
// then fails to start.
struct Videos : RewardedADsService
{
    bool hasVideo = false;
    std::function<void()> closed, rewarded;
    bool IsRewardedAdAvailable() const override { return true; }
    bool ShowRewardedAD(std::function<void()> OnAdClosed, std::function<void()> OnAdRewarded,
                        ShowAdMode) override
    {
        // Both are kept whatever is returned, and a second call replaces those of the first. The
        // test must have made a screen ask for a video before it calls them.
        closed = std::move(OnAdClosed);
        rewarded = std::move(OnAdRewarded);
        return hasVideo;
    }
};

struct RewardScreensTest : testing::Test, Test::LiveOpsGame
{
    // Each entry of levels makes one step of the upgrade, for a price of 100, so {1, 5, 10} gives
    // three steps. The steps are counted from 1 in the tests, the entries from 0.
    std::shared_ptr<UpgradeData> Upgrade(int guid, std::vector<int> levels, std::vector<int> orders = {})
    {
        auto made = std::make_shared<AttackDamageUpgrade>();
        made->GUID = guid;
        made->Orders = std::move(orders);
        for (const int level : levels)
            made->UnlockRequirments.push_back({level, 100, {}});
        return made;
    }
};

} // namespace

TEST_F(RewardScreensTest, UpgradesStandAtTheLevelsThatTheyNeed)
{
    // Orders interleave the two: the first upgrade has the places 0, 2 and 3, the second has place
    // 1 between them.
    const std::vector<std::shared_ptr<UpgradeData>> upgrades = {Upgrade(1, {1, 5, 10}, {0, 2, 3}),
                                                                Upgrade(2, {2}, {1})};
    Provide<IUpgradesService>(std::make_shared<UpgradesService>(upgrades));
    std::vector<std::pair<int, int>> selected;
    const auto select = [&selected](const std::shared_ptr<UpgradeData>& upgrade, int level) {
        selected.emplace_back(upgrade->GUID, level);
    };
    auto& solo = Add<UpgradeListingElement>("UpgradeTrack");
    solo.Find<Rect>()->SetAnchor(Anchor::Center);
    solo.Find<Rect>()->SetSize({100, 300});
    solo.InitSolo(upgrades[0], select);
    std::vector<float> heights;
    for (const auto& icon : solo.UpgradeIcons())
        heights.push_back(icon->Find<Rect>()->AnchoredPosition().y);
    // Ten units for each level above the first: level 5 stands at (5 - 1) * 10 = 40 and level 10
    // at (10 - 1) * 10 = 90. The gaps follow the levels needed, not the number of steps.
    EXPECT_THAT(heights, ElementsAre(0, 40, 90));

    auto& shared = Add<UpgradeListingElement>("UpgradeTrack");
    shared.InitMultipleUpgrades(upgrades, nullptr, select);
    for (const auto& icon : shared.UpgradeIcons())
        icon->Select();
    // Sorted by Orders 0, 1, 2, 3 and not by upgrade, which puts the only step of upgrade 2
    // between the first and the second step of upgrade 1.
    EXPECT_THAT(selected, ElementsAre(std::pair(1, 1), std::pair(2, 1), std::pair(1, 2), std::pair(1, 3)));
}

TEST_F(RewardScreensTest, OnlyAnUpgradeThatIsOwnedHasAllItsColour)
{
    // All three steps need only level 1, so what tells them apart below is the money and which
    // step comes next.
    const auto upgrade = Upgrade(1, {1, 1, 1});
    Provide<IUpgradesService>(std::make_shared<UpgradesService>(std::vector{upgrade}));
    upgrade->SetLevel(1);
    auto& step = Add<UpgradeIconUI>("UpgradeStep");
    const auto& icon = *step.Object().FindChild("Card/Icon")->Find<Image>();
    // The same icon is set up again for each state, so a state must also undo the material and
    // alpha that the one before it left.
    const auto looks = [&](int level) {
        step.Init(upgrade, level, {});
        return std::pair(icon.GetMaterial() != nullptr, icon.Alpha());
    };
    EXPECT_EQ(looks(2), std::pair(true, 0.5f)) << "too dear";
    // Exactly the price of one step, which turns step 2 from too dear to on offer. Step 3 stays
    // locked in spite of the money, as step 2 is not owned yet.
    Get<IResourcesService>().AddDollars(100);
    EXPECT_EQ(looks(2), std::pair(true, 1.0f)) << "on offer";
    EXPECT_EQ(looks(3), std::pair(true, 0.5f)) << "locked";
    EXPECT_EQ(looks(1), std::pair(false, 1.0f)) << "owned";
}

TEST_F(RewardScreensTest, OnlyTheWinnerOfAMatchIsCheered)
{
    auto& screen = Add<ResultUIController>("ResultScreen");
    screen.Parent().SetActive(true);
    Advance(0.05);
    const SceneObject& confetti = *screen.Parent().FindChild("Won/Confetti");
    // The first place comes twice, with a second place between, because the one screen is used for
    // all three: each result has to clear away the titles and confetti of the last.
    for (const int place : {1, 2, 1}) {
        screen.InitMultiResult(place, 25, {});
        EXPECT_EQ(finger.Find("Panel/Background").Find<Image>()->GetSprite()->Name(), "MatchPanel");
        EXPECT_EQ(finger.IsVisible("Match/Winner/Title"), place == 1);
        EXPECT_EQ(finger.IsVisible("Match/Others/Title"), place != 1);
        screen.InFeedbacks()->Play();
        Advance(1.5);
        EXPECT_EQ(confetti.Find<UiParticles>()->Count() > 0, place == 1);
        // The rank points wait for OnTransitionFinished, however long the opening feedbacks have
        // been playing.
        EXPECT_FALSE(finger.IsVisible("Match/Rank"));
        screen.OnTransitionFinished(true);
        Advance(1);
        EXPECT_EQ(finger.Text("Match/Rank"), "+25 rank points");
        // Gives the confetti time to die out. Particles left from a first place would otherwise be
        // counted for the second place that follows.
        Advance(5);
    }
}

TEST_F(RewardScreensTest, TheWheelStopsAtWhatItGives)
{
    Add<ParticlesUIService>("CurrencyBursts");
    auto& wheel = Find<FortuneWheelManager>();
    // The manager already lives in the world, so the provider is given a plain pointer to it and
    // the screen works on the same wheel that the test reads.
    ServiceProvider::AddOrReplaceService<IFortuneWheelService>(&wheel);
    auto& screen = Add<FortuneWheelUiController>("WheelScreen");
    screen.Parent().SetActive(true);
    Advance(0.1);
    screen.BeforeFeedbacks(true);
    // Several spins, as a single one could stop at the right sector by chance and would not show
    // that the wheel can be used again after a claim.
    for (int spin = 0; spin < 4; ++spin) {
        finger.Tap("Window/Spin");
        Advance(1);
        // One second in, the wheel is still turning, and the window must not be closed under it.
        EXPECT_FALSE(finger.IsInteractable("Window/Close"));
        Advance(6);
        ASSERT_TRUE(wheel.Prize());
        const float angle = ToEuler(finger.Find("Window/Wheel").LocalRotation()).z;
        // Eight sectors of 45 degrees, in the order of GetRewards. The angle may come out
        // negative, so it is first brought into 0 to 360: -100 becomes 260, and 260 / 45 cut to a
        // whole number is sector 5.
        const auto& shown = wheel.GetRewards()[static_cast<size_t>((angle < 0 ? angle + 360 : angle) / 45)];
        EXPECT_EQ(wheel.Prize()->ItemData(), shown->ItemData());
        EXPECT_EQ(wheel.Prize()->Amount(), shown->Amount());
        finger.Tap("Buttons/Claim");
        Advance(1);
        EXPECT_FALSE(wheel.Prize());
        EXPECT_FALSE(finger.IsInteractable("Window/Spin"));
        // Claiming has left Spin locked. The gems and the timer are set here so that the tap at
        // the top of the next round finds it open.
        wallet->AddGems(15);
        wheel.TimerReset(15);
    }
}

TEST_F(RewardScreensTest, APrizeCanStillBeDoubledAfterAVideoDidNotCome)
{
    auto& videos = world.AddObject("Videos").AddComponent<Videos>();
    ServiceProvider::AddOrReplaceService<IADsService>(&videos);
    Add<ParticlesUIService>("CurrencyBursts");
    auto& wheel = Find<FortuneWheelManager>();
    ServiceProvider::AddOrReplaceService<IFortuneWheelService>(&wheel);
    // Won before the screen exists, so the screen opens with the prize already waiting and no spin
    // is needed.
    wheel.Win(0);
    auto& screen = Add<FortuneWheelUiController>("WheelScreen");
    screen.Parent().SetActive(true);
    Advance(0.1);
    screen.BeforeFeedbacks(true);
    Advance(0.5);
    EXPECT_EQ(finger.Text("Prize/Panel/Window/Amount"), "100");
    // hasVideo is still false, so ShowRewardedAD reports failure and no callback will ever come.
    // Claim must stay usable, or the player would be stuck with the prize.
    finger.Tap("Buttons/Double");
    EXPECT_TRUE(finger.IsInteractable("Buttons/Claim"));
    videos.hasVideo = true;
    finger.Tap("Buttons/Double");
    EXPECT_FALSE(finger.IsInteractable("Buttons/Claim"));
    // Called twice on purpose: the prize goes from 100 to 200 once, and not on to 400.
    videos.rewarded();
    videos.rewarded();
    videos.closed();
    EXPECT_EQ(finger.Text("Prize/Panel/Window/Amount"), "200");
    EXPECT_FALSE(finger.IsInteractable("Buttons/Double"));
    // The second tap must not pay again: there is a single entry of 200 in what was given.
    finger.TapTwice("Buttons/Claim");
    EXPECT_THAT(pockets->given, ElementsAre(std::pair("DollarItem", 200)));
}

TEST_F(RewardScreensTest, QuickPatrolsThatCameBackAreCountedAnew)
{
    ServiceProvider::AddOrReplaceService<IADsService>(&world.AddObject("Videos").AddComponent<Videos>());
    auto& patrol = Find<IPatrolService>();
    ServiceProvider::AddOrReplaceService<IPatrolService>(&patrol);
    auto& panel = Add<PatrolQuickEarningsUIController>("QuickPatrol");
    Advance(0.1);
    panel.Enable(true);
    Advance(0.5);
    // Claims until the service refuses, which leaves no attempts, and then their label is hidden.
    while (patrol.ClaimQuickEarnings(false))
        ;
    EXPECT_FALSE(finger.IsVisible("Window/Attempts"));
    // More than a day, so the attempts are back. The panel stays open meanwhile and has to pick up
    // the new count by itself.
    PassHours(25);
    patrol.StartTimer(true);
    EXPECT_EQ(finger.Text("Window/Attempts"), "0\\5");
}

TEST_F(RewardScreensTest, ThePassCanBeLeftWhenItsSeasonEndsMeanwhile)
{
    ServiceProvider::AddOrReplaceService<IConfirmUIPanelService>(&Add<ConfirmPanel>("ConfirmPopUp"));
    const auto season = Content::All<TumbraPassSeasonData>().front();
    // Set before the service and the screen are made, so that both still find the season running,
    // with five minutes to go.
    clock->now = season->EndDate() + std::chrono::minutes(-5);
    Provide<ITumbraPassService>(std::make_shared<TumbraPassService>(TumbraPassService::Seasons{season}));
    auto& screen = Add<TumbraPassUIController>("PassScreen");
    Advance(0.1);
    screen.Parent().SetActive(true);
    screen.BeforeFeedbacks(true);
    Advance(0.1);
    EXPECT_TRUE(finger.IsVisible("Free/Reward1"));
    // The hour puts the clock 55 minutes past the end of the season while the screen is open. The
    // frames that follow give the screen the time to notice.
    PassHours(1);
    Advance(901);
    EXPECT_FALSE(finger.IsVisible("Free/Reward1"));
    EXPECT_TRUE(finger.IsVisible("Window/Disabled"));
    EXPECT_TRUE(finger.IsInteractable("Window/Close"));
    EXPECT_NO_THROW(finger.PixelOf("Window/Close"));
}
