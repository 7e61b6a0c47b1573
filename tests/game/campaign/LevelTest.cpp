#include "game/campaign/IInGameManager.h"
#include "game/campaign/levels/IDropDisplay.h"
#include "game/campaign/maps/LevelData.h"
#include "game/campaign/maps/MapRoot.h"
#include "game/campaign/markers/Cannon.h"
#include "game/core/events/CombatEvents.h"
#include "tests/game/campaign/PlayedLevel.h"

#include <gmock/gmock.h>

using namespace Tovak;
using namespace Tovak::Test;
using testing::ElementsAre;

namespace {

// Writes down one kind of announcement.
template <class Event> struct Ear : ISubscriber<Event>
{
    Ear(std::vector<std::string>& diary, const char* name) : diary(diary), name(name)
    {
        Service<IEventAggregator>().Subscribe<Event>(this);
    }
    void Handler(const void*, const Event& e) override
    {
        std::string entry = name;
        if constexpr (requires { e.IsBossSubMap; })
            entry += e.IsBossSubMap ? " boss" : "";
        if constexpr (requires { e.Level; })
            entry += " " + std::to_string(e.Level);
        diary.push_back(entry);
    }
    std::vector<std::string>& diary;
    const char* name;
};

struct LevelTest : testing::Test, PlayedLevel
{
    std::vector<std::string> diary;
};

} // namespace

TEST_F(LevelTest, IsAnnouncedFromTheFirstSubMapToTheBoss)
{
    const Ear<OnMapStartEventArgs> a(diary, "map");
    const Ear<OnSubMapStart> b(diary, "sub-map");
    const Ear<OnMapCountDownStartEventArgs> c(diary, "count");
    const Ear<OnMapCountDownEndEventArgs> d(diary, "boss count");
    const Ear<OnMapStarPlayEventArgs> e(diary, "play");
    const Ear<OnSubMapWinConditionReached> f(diary, "won");
    const Ear<OnMapTimeAboutToEndEventArgs> g(diary, "time ends");
    const Ear<OnSubMapExit> h(diary, "exit");
    const Ear<OnSubMapTransitionStarted> i(diary, "ride");
    const Ear<OnDizAndDazuStartedMovingToCannonEventArgs> j(diary, "to cannon");
    const Ear<OnDizAndDazuStartedFlyingEventArgs> k(diary, "fly");
    const Ear<OnSubMapTransitionExit> l(diary, "ride ends");
    const Ear<OnMapAboutToExit> m(diary, "left");

    Start(0);
    ASSERT_TRUE(FightUntil([this] { return Shows("ResultScreen/Panel"); }));
    EXPECT_EQ(Maps().LastUnlockedLevelIndex(), 1);
    game->Manager().OnReturnToHubButtonHandler();
    ASSERT_TRUE(game->RunUntilIn(GameStateType::HUB));

    // Who subscribed last hears first: whoever was here before the sub-map hears of its win last.
    std::vector<std::string> expected{"map 1"};
    const std::vector<std::string> normal{"sub-map", "count", "play",      "time ends", "exit",
                                          "ride",    "won",   "to cannon", "fly",       "ride ends"};
    for (int subMap = 0; subMap < 3; ++subMap)
        expected.insert(expected.end(), normal.begin(), normal.end());
    for (const char* last : {"sub-map boss", "boss count", "count", "play boss", "won", "exit boss", "left"})
        expected.push_back(last);
    EXPECT_THAT(diary, testing::ElementsAreArray(expected));
}

TEST_F(LevelTest, LeavingDuringTheCountdownStartsNothing)
{
    const Ear<OnMapStarPlayEventArgs> ear(diary, "play");
    Start(0);
    game->Pass(2);
    game->Manager().OnReturnToHubButtonHandler();
    ASSERT_TRUE(game->RunUntilIn(GameStateType::HUB));
    game->Pass(6);
    EXPECT_THAT(diary, ElementsAre());
    EXPECT_TRUE(Enemies().empty());
}

TEST_F(LevelTest, AFallenHeroIsRevivedOnceAndKeepsTheWinOfThatMoment)
{
    const Ear<OnMapStarPlayEventArgs> plays(diary, "play");
    const Ear<OnWaitingForRevivalEventArgs> falls(diary, "down");
    const Ear<OnDazuDeathEventArgs> dies(diary, "dead");
    const Ear<OnSubMapTransitionStarted> rides(diary, "ride");
    Start(0);
    ASSERT_TRUE(game->RunUntil([this] { return !diary.empty(); }));
    Engine::Time& time = game->world.GetTime();
    struct Nobody : IItemDropDisplay
    {
        void PlayItemDropFeedbacks(const std::vector<std::shared_ptr<Reward>>&) override {}
    } nobody;
    const int quota = Maps().GetSelectedLevelData()->GetMobCountPerSubmap(Difficulty::NORMAL);
    for (int kill = 1; kill < quota; ++kill)
        Service<IInGameManager>().OnEnemyKill(nobody);
    Strike(Hero());
    EXPECT_EQ(time.Scale(), 0);
    Service<IInGameManager>().OnEnemyKill(nobody); // in the step in which he fell
    game->Pass(1);
    EXPECT_THAT(diary, ElementsAre("play", "down"));

    Hero().Revive();
    game->Pass(3.9);
    EXPECT_EQ(time.Scale(), 0);
    game->Pass(0.2);
    EXPECT_EQ(time.Scale(), 1);
    EXPECT_THAT(diary, ElementsAre("play", "down", "ride"));
    ASSERT_TRUE(game->RunUntil([this] { return diary.size() == 4; })); // the next sub-map is played
    Strike(Hero());
    Strike(Hero());
    EXPECT_THAT(diary, ElementsAre("play", "down", "ride", "play", "dead"));
    ASSERT_TRUE(game->RunUntil([this] { return Shows("ResultScreen/Panel"); }));
    Service<IInGameManager>().OnEnemyKill(nobody);
    EXPECT_EQ(diary.size(), 5u);
}

TEST_F(LevelTest, WhoFallsFirstInTheArenaLoses)
{
    Start(0);
    ASSERT_TRUE(FightUntil([this] { return Maps().IsBossMap(); }));
    ASSERT_TRUE(game->RunUntil([] { return !Enemies().empty(); }));
    game->Pass(12);
    Strike(Hero());
    Strike(*Enemies().at(0)); // in the same step
    Hero().Kill();            // he declines to be revived
    game->Pass(8);
    EXPECT_EQ(Maps().LastUnlockedLevelIndex(), 0);
    EXPECT_TRUE(Shows("ResultScreen/Panel/Lost/Buttons/Again"));
}
