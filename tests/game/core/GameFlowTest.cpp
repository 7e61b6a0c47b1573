#include "engine/driver/Driver.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/MapInfo.h"
#include "game/campaign/maps/LevelData.h"
#include "game/core/IEventAggregator.h"
#include "game/core/events/ApplicationEvents.h"
#include "game/core/events/MultiplayerEvents.h"
#include "game/core/time/ITimerService.h"
#include "game/multiplayer/rules/GameModeConfig.h"
#include "game/multiplayer/session/MultiplayerManager.h"
#include "game/online/ads/IADsService.h"
#include "tests/engine/TempFolder.h"
#include "tests/game/core/WholeGame.h"

#include <gmock/gmock.h>

using namespace Tovak;
using namespace Tovak::Test;
using testing::ElementsAre;

namespace {

// Writes down what the game announces.
struct Announcements : ISubscriber<OnHubEnterEventArgs>,
                       ISubscriber<OnHubReadyEventArgs>,
                       ISubscriber<OnHubExitEventArgs>,
                       ISubscriber<OnApplicationPauseEventArgs>,
                       ISubscriber<OnMultiplayerStateChangedEventArgs>
{
    Announcements()
    {
        auto& events = Service<IEventAggregator>();
        events.Subscribe<OnHubEnterEventArgs>(this);
        events.Subscribe<OnHubReadyEventArgs>(this);
        events.Subscribe<OnHubExitEventArgs>(this);
        events.Subscribe<OnApplicationPauseEventArgs>(this);
        events.Subscribe<OnMultiplayerStateChangedEventArgs>(this);
    }
    void Handler(const void*, const OnHubEnterEventArgs&) override { heard.push_back("enter"); }
    void Handler(const void*, const OnHubReadyEventArgs&) override { heard.push_back("ready"); }
    void Handler(const void*, const OnHubExitEventArgs&) override { heard.push_back("exit"); }
    void Handler(const void*, const OnApplicationPauseEventArgs& e) override
    {
        heard.push_back(std::string(e.IsPause ? "pause" : "resume") + (e.IsAd ? " for an ad" : ""));
    }
    void Handler(const void*, const OnMultiplayerStateChangedEventArgs& e) override
    {
        heard.push_back(e.StateType == MultiplayerStateType::IDLE ? "idle" : "busy");
    }
    std::vector<std::string> Take() { return std::exchange(heard, {}); }

    std::vector<std::string> heard;
};

struct GameFlowTest : testing::Test
{
    ~GameFlowTest() override
    {
        Engine::Localization::Select("en");
        Engine::Content::Unload();
    }
    TempFolder folder;
};

} // namespace

TEST_F(GameFlowTest, AReturningPlayerComesHomeInHisLanguageAndIsAskedNothing)
{
    WholeGame::Answer(folder.Path());
    WholeGame game(folder.Path());
    Announcements announcements;
    ASSERT_TRUE(game.RunUntilIn(GameStateType::HUB));
    game.Pass(3);
    EXPECT_THAT(announcements.Take(), ElementsAre("enter", "ready"));
    EXPECT_EQ(Engine::Localization::Selected().code, "fr");

    // A platform dialog came with the first sign-in, so that this pause counts already.
    game.world.Pause(true);
    game.world.Pause(true);
    game.world.Pause(false);
    EXPECT_THAT(announcements.Take(), ElementsAre("pause", "resume"));
    EXPECT_TRUE(Service<IADsService>().ShowRewardedAD({}, {}));
    game.Pass(40);
    game.world.Pause(true);
    EXPECT_THAT(announcements.Take(), ElementsAre("pause for an ad", "resume for an ad", "pause"));
}

TEST_F(GameFlowTest, ClosingTheMatchMenuEntersTheHubAgainWithoutLoadingIt)
{
    WholeGame::Answer(folder.Path());
    WholeGame game(folder.Path());
    ASSERT_TRUE(game.RunUntilIn(GameStateType::HUB));
    game.Pass(3);
    Announcements announcements;
    const auto* timers = &Service<ITimerService>();
    game.Manager().GoToHubState();
    game.Pass(3);
    EXPECT_THAT(announcements.Take(), ElementsAre("exit", "enter"));
    EXPECT_NE(&Service<ITimerService>(), timers);
}

TEST_F(GameFlowTest, ABrokenMapIsNotEntered)
{
    WholeGame::Answer(folder.Path());
    WholeGame game(folder.Path());
    ASSERT_TRUE(game.RunUntilIn(GameStateType::HUB));
    game.Pass(3);
    const auto map = Service<IMapsManagerService>().GetLevelDataFromIndex(0)->mapInfo;
    const auto broken = std::make_shared<MapInfo>(*map);
    broken->sceneName = "TrainingYard"; // no docks, and nowhere for a boss
    game.Manager().OnMapInfoSelected(broken);
    game.Pass(5);
    EXPECT_EQ(game.Manager().StateMachine().currentStateType, GameStateType::LOADING);
    for (const Engine::Scene* scene : game.world.Scenes())
        EXPECT_NE(scene->Name(), "TrainingYard");

    game.finger.Tap("ErrorPopUp/Panel/Window/Buttons/Single");
    ASSERT_TRUE(game.RunUntilIn(GameStateType::HUB));
    game.Pass(3);
    game.Manager().OnMapInfoSelected(map);
    EXPECT_TRUE(game.RunUntilIn(GameStateType::IN_MAP));
}

TEST_F(GameFlowTest, PlayingAgainSearchesAnewAndTheWayBackLoadsTheHub)
{
    WholeGame::Answer(folder.Path());
    WholeGame game(folder.Path());
    ASSERT_TRUE(game.RunUntilIn(GameStateType::HUB));
    game.Pass(3);
    Announcements announcements;
    const auto mode = std::make_shared<GameModeConfig>();
    MasterGameManager& manager = game.Manager();
    manager.OnMPGameModeSelected(mode);
    EXPECT_EQ(manager.CurrentGameMode(), GameMode::MULTIPLAYER);
    EXPECT_THAT(announcements.Take(), ElementsAre("exit", "busy"));

    manager.OnMultiAgainButton();
    EXPECT_THAT(announcements.Take(), ElementsAre("idle", "busy"));
    EXPECT_EQ(manager.CurrentGameMode(), GameMode::MULTIPLAYER);
    EXPECT_EQ(MultiplayerManager::Instance()->CurrentGameModeConfig, mode);
    game.Pass(1);

    manager.OnReturnToHubButtonHandler();
    EXPECT_EQ(manager.StateMachine().currentStateType, GameStateType::LOADING);
    EXPECT_EQ(manager.CurrentGameMode(), GameMode::SINGLEPLAYER);
    manager.GoToHubState(); // too late: the map is on its way
    EXPECT_EQ(manager.StateMachine().currentStateType, GameStateType::LOADING);
    ASSERT_TRUE(game.RunUntilIn(GameStateType::HUB));
    game.Pass(3);
    EXPECT_THAT(announcements.Take(), ElementsAre("idle", "enter", "ready"));
}

TEST(MasterGameManager, TakesTheRefreshRateNearestToSixty)
{
    const struct
    {
        std::vector<int> rates;
        int chosen;
    } cases[] = {{{50, 60, 90}, 60}, {{55, 65}, 65}, {{65, 55}, 55}, {{}, 120}};
    for (const auto& [rates, chosen] : cases)
        EXPECT_EQ(MasterGameManager::ChooseFrameRate(rates), chosen);
}

TEST(GameWordsTest, RefuseBeforeTheGameBegins)
{
    Engine::World world;
    Engine::Driver driver;
    for (const std::string question : {"game-state", "health", "sub-map", "level 1"})
        EXPECT_THROW(driver.Do(question), std::runtime_error) << question;
}
