/*
 * Plays the adventure through its screens as a player would: the map, a result, the offer to
 * restore health and the offer of a revival. The fixture puts its own video service in place of
 * the game's, so a test decides how the next video ends and when one is available. Taps let half a
 * second pass, and the checks read texts, the wallet and the time scale, which is 0 while the game
 * stands. Several checks depend on how many seconds have gone by since the last step, so added or
 * removed taps shift them.
 */
#include "engine/ui/Image.h"
#include "game/campaign/maps/LevelData.h"
#include "game/core/wallet/IResourcesService.h"
#include "game/items/containers/Container.h"
#include "game/items/data/ItemData.h"
#include "game/items/rewards/ContainerRewardWrapper.h"
#include "game/items/rewards/RewardContainer.h"
#include "game/online/ads/IADsService.h"
#include "game/ui/framework/navigator/ScreensActivityTracker.h"
#include "game/ui/screens/result/IResultUIservice.h"
#include "tests/game/campaign/PlayedLevel.h"

using namespace Tovak;
using namespace Tovak::Test;

namespace {

// Videos that end as the test says.
struct Videos : IADsService
{
    // None shows no video: no callback runs and the call returns false. Skipped only closes it,
    // and Watched rewards first and then closes.
    enum
    {
        None,
        Skipped,
        Watched
    } next = Watched;
    // Seconds until a video is available; 0 or less means now. Setting it tells nobody, so a test
    // raises timer or available itself.
    float pause = 0;
    Engine::Event<bool> available;
    Engine::Event<float> timer;
    Engine::Event<> other;
    Engine::Event<const OnlineServiceRequestInitEventArgs&> init;

    OnlineServiceType ServiceType() const override { return OnlineServiceType::ADs; }
    bool IsInitialized() const override { return true; }
    int InitializedStatusCode() const override { return 0; }
    void Init() override {}
    Engine::Event<const OnlineServiceRequestInitEventArgs&>& OnInitSucceed() override { return init; }
    Engine::Event<const OnlineServiceRequestInitEventArgs&>& OnInitFailed() override { return init; }
    void _OnApplicationPause(bool) override {}
    bool ShowRewardedAD(std::function<void()> OnAdClosed, std::function<void()> OnAdRewarded,
                        ShowAdMode) override
    {
        // Both callbacks run before the call returns. OnAdClosed may be empty, but OnAdRewarded
        // has to be set when the video is watched.
        if (next == Watched)
            OnAdRewarded();
        if (next != None && OnAdClosed)
            OnAdClosed();
        return next != None;
    }
    bool IsRewardedAdAvailable() const override { return pause <= 0; }
    float AdRemainingTime() const override { return pause; }
    Engine::Event<bool>& OnRewardedAdAvailableChanged() override { return available; }
    Engine::Event<float>& OnRewardedAdTimerUpdated() override { return timer; }
    Engine::Event<>& OnAboutToShowAd() override { return other; }
    Engine::Event<>& OnAdFailedToShow() override { return other; }
    std::string GetAdsId() const override { return ""; }
};

struct AdventureTest : testing::Test, PlayedLevel
{
    // The member initialiser of videos has already run here, although it stands at the end of the
    // struct.
    AdventureTest() { ServiceProvider::AddOrReplaceService<IADsService>(videos); }

    // The half second gives the press and whatever it opens time to play. Tests that must not lose
    // this time use the finger directly.
    void Tap(const char* widget)
    {
        game->finger.Tap(widget);
        game->Pass(0.5);
    }
    std::string Text(const char* widget) { return game->finger.Text(widget); }
    bool IsLit(const char* picture) { return game->finger.Find(picture).Find<Engine::Image>()->Alpha() == 1; }
    float Pace() { return game->world.GetTime().Scale(); }
    IResourcesService& Wallet() { return Service<IResourcesService>(); }
    void ShowResult()
    {
        ScreensActivityTracker::Instance()->MoveForward(
            {.targetScreen = Service<IResultUIservice>().Controller(), .playNewFeedbacksIn = true});
        game->Pass(1.9);
    }

    std::shared_ptr<Videos> videos = std::make_shared<Videos>();
};

} // namespace

TEST_F(AdventureTest, TheMapOpensOnTheNextDifficultyAndStartsALevelOnce)
{
    Maps().SetSelectedLevelIndex(3);
    Maps().SetLastUnlockedMapIndex(4);
    Tap("Play/Story");
    EXPECT_EQ(Text("MapScreen/Panel/Difficulty/Title"), "Héroïque");
    EXPECT_TRUE(Shows("Content/Hero"));
    Tap("Content/Level2");
    EXPECT_EQ(Text("LevelInfo/Panel/Window/Header"), "Niveau 5");
    EXPECT_FALSE(game->finger.IsInteractable("LevelInfo/Panel/Window/Buttons/Start"));
    Tap("LevelInfo/Panel/Window/Close");
    Tap("Difficulty/Next");
    EXPECT_TRUE(Shows("Difficulty/Warning"));
    EXPECT_FALSE(Shows("Content/Hero"));

    // Special rewards of a level that was won are gone, the others come again.
    Tap("Difficulty/Next");
    Tap("Content/Level1");
    EXPECT_EQ(Text("Rewards/Slot1/Card"), "x5");
    EXPECT_FALSE(IsLit("Rewards/Slot1/Card/Icon"));
    EXPECT_TRUE(IsLit("Rewards/Slot2/Card/Icon"));
    // Two quick taps must start one level. The start is not immediate: after 0.9 s the game is
    // still in the hub.
    game->finger.TapTwice("LevelInfo/Panel/Window/Buttons/Start");
    game->Pass(0.9);
    EXPECT_EQ(game->Manager().StateMachine().currentStateType, GameStateType::HUB);
    EXPECT_TRUE(game->RunUntilIn(GameStateType::IN_MAP));
    // The second tap on Next has come round to the first levels, so Level1 is index 0 here,
    // although the test began with index 3 selected.
    EXPECT_EQ(Maps().SelectedLevelIndex(), 0);
}

TEST_F(AdventureTest, ALevelWonAgainPaysItsDollarsAndAVideoPaysThemTwice)
{
    const auto reward = [](const char* item, int amount) {
        return std::make_shared<Reward>(Engine::Content::Get<ItemData>(item), amount);
    };
    // The checks compare with these balances, so they do not depend on what the wallet holds at
    // the start.
    const int dollars = Wallet().Dollars(), gems = Wallet().Gems();
    const auto level = Maps().GetLevelData(2);
    auto& result = Service<IResultUIservice>();
    result.InitSuccessResult(2, 5, {reward("DollarItem", 50), reward("GemItem", 5), reward("SheriffHat", 1)},
                             level, false);
    // The reward is paid by InitSuccessResult itself, before the screen opens. A level won again
    // pays its 50 dollars but not its 5 gems.
    EXPECT_EQ(Wallet().Dollars(), dollars + 50);
    EXPECT_EQ(Wallet().Gems(), gems);
    ShowResult();
    // Levels count from 0 in the data and from 1 on screen, so index 2 is "Niveau 3".
    EXPECT_EQ(Text("Won/Level/Number"), "Niveau 3");
    // If no video can be shown, nothing is paid and the button stays usable. Once one is watched,
    // the 50 dollars come a second time, 100 in all, and the button locks.
    videos->next = Videos::None;
    Tap("Won/Buttons/Video");
    EXPECT_EQ(Wallet().Dollars(), dollars + 50);
    videos->next = Videos::Watched;
    Tap("Won/Buttons/Video");
    EXPECT_EQ(Wallet().Dollars(), dollars + 100);
    EXPECT_FALSE(game->finger.IsInteractable("Won/Buttons/Video"));

    // The fifth box finds no slot.
    const auto boxes = Engine::Content::Get<ContainerRewardWrapper>("RandomBox");
    IResultUIservice::Rewards five;
    for (int i = 0; i < 5; ++i)
        five.push_back(boxes->GetRewardContainer());
    // The result screen has to open even while the game's time stands still.
    game->world.GetTime().SetScale(0);
    result.InitSuccessResult(2, 2, five, level, false);
    ShowResult();
    EXPECT_TRUE(Shows("Won/SlotsFull"));
    // The list holds rewards in general, so a cast leads to the container. It is the last one,
    // which is waiting for a slot; opening it settles that, and the notice goes.
    std::dynamic_pointer_cast<RewardContainer>(five.back())->Container()->Unlock();
    std::dynamic_pointer_cast<RewardContainer>(five.back())->Container()->Open(true, true);
    EXPECT_FALSE(Shows("Won/SlotsFull"));
}

TEST_F(AdventureTest, TheGameStandsForAFewSecondsToRestore)
{
    // Neither gems nor a watched video are used up in this test, so the same 20 must be there at
    // the end.
    Wallet().AddGems(20);
    Start(0);
    const char* restore = "MidLevelScreen/Panel/Restore";
    ASSERT_TRUE(FightUntil([&] { return Shows(restore) && game->finger.IsInteractable(restore); }));
    videos->pause = 12.5f;
    Tap(restore);
    EXPECT_EQ(Pace(), 0);
    EXPECT_EQ(Text("Health/Video/Timer"), "12");
    // Sets the pause and raises the event with the same value. Halves are rounded to the even
    // number: 12.5 was shown as 12, and 13.5 becomes 14.
    videos->timer(videos->pause = 13.5f);
    EXPECT_EQ(Text("Health/Video/Timer"), "14");
    EXPECT_FALSE(game->finger.IsInteractable("Health/Video"));
    game->Pass(2);
    const std::string left = Text("Offer/Window/Message");
    Tap("Health/Gems");
    // The countdown stands while the confirm panel is open: five seconds later the message still
    // shows the same number.
    game->Pass(5);
    Tap("ConfirmPanel/Window/Buttons/No");
    EXPECT_EQ(Text("Offer/Window/Message"), left);
    EXPECT_EQ(Pace(), 0);
    videos->pause = 0;
    videos->next = Videos::None;
    // The event is needed as well as the new pause, since the screen learns of a video through it.
    videos->available(true);
    Tap("Health/Video"); // there was none after all: the seconds go on
    EXPECT_EQ(Text("Offer/Window/Message"), left);
    ASSERT_TRUE(game->RunUntil([&] { return !Shows("MidLevelScreen/Panel/Offer"); }, 240));
    // When the seconds have run out, the offer closes by itself, the game moves again and
    // restoring is no longer possible.
    EXPECT_EQ(Pace(), 1);
    EXPECT_FALSE(game->finger.IsInteractable(restore));
    EXPECT_EQ(Wallet().Gems(), 20);
}

TEST_F(AdventureTest, AFallenHeroIsNeverLeftBehind)
{
    // Waits for play to begin, so it can be used right after Start or again. Its half second after
    // the strike counts towards the time limit of the offer.
    const auto falls = [this] {
        ASSERT_TRUE(game->RunUntil([this] { return isPlaying; }));
        Strike(Hero());
        game->Pass(0.5);
        ASSERT_TRUE(Shows("RevivalScreen/Panel"));
    };
    const auto isLost = [this] { return Shows("ResultScreen/Panel/Lost"); };
    const auto again = [this] {
        game->Pass(2);
        Tap("Lost/Buttons/Again");
        // Reset by hand, or the next fall would take the old value for the new level and strike
        // too early.
        isPlaying = false;
        game->RunUntilIn(GameStateType::IN_MAP);
    };
    Wallet().AddGems(20);
    Start(0);

    falls(); // and nobody answers
    // With the half second in falls, the offer still stands 5.5 s after the strike and has run out
    // after 6.5 s.
    game->Pass(5);
    EXPECT_FALSE(isLost());
    game->Pass(1);
    EXPECT_TRUE(isLost());
    again();

    falls();
    // A video that could not be shown leaves the offer open, while one that was skipped counts as
    // a refusal and ends the level.
    videos->next = Videos::None;
    Tap("RevivalScreen/Panel/Window/Buttons/Video");
    EXPECT_TRUE(Shows("RevivalScreen/Panel"));
    videos->next = Videos::Skipped;
    Tap("RevivalScreen/Panel/Window/Buttons/Video");
    EXPECT_TRUE(isLost());
    EXPECT_EQ(Pace(), 1);
    again();

    falls();
    Tap("RevivalScreen/Panel/Window/Buttons/Gems");
    // Two taps on Yes must charge only once: 20 gems less 10 leaves 10.
    game->finger.TapTwice("ConfirmPanel/Window/Buttons/Yes");
    EXPECT_EQ(Wallet().Gems(), 10);
    EXPECT_EQ(Hero().HitPoints(), Hero().CurrentMaxHitPoints());
    // The game does not go on at once after a revival: it still stands after 3 s and runs again by
    // 4.2 s.
    game->Pass(3);
    EXPECT_EQ(Pace(), 0);
    game->Pass(1.2);
    EXPECT_EQ(Pace(), 1);

    // The dog's fall opens the offer, too. Declining costs nothing while the hero stands.
    Service<IEventAggregator>().Invoke(this, OnWaitingForRevivalEventArgs());
    game->Pass(0.5);
    Tap("RevivalScreen/Panel/Window/Close");
    EXPECT_FALSE(Shows("RevivalScreen/Panel") || isLost());
    EXPECT_EQ(Pace(), 1);
}
