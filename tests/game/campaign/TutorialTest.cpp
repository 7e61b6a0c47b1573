#include "engine/content/Template.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/core/IEventAggregator.h"
#include "game/core/events/CombatEvents.h"
#include "game/core/wallet/IResourcesService.h"
#include "tests/engine/TempFolder.h"
#include "tests/game/core/WholeGame.h"

#include <gtest/gtest.h>

using namespace Tovak;

namespace {

struct TutorialTest : testing::Test
{
    TutorialTest()
    {
        Tovak::Test::WholeGame::Answer(folder.Path());
        game.emplace(folder.Path(), true);
    }
    template <class T> static T& Get() { return Service<T>(); }
    template <class Args> void Publish(Args args) { Get<IEventAggregator>().Invoke(nullptr, args); }
    static std::string Record() { return dynamic_cast<ISaveable&>(Get<ITutorialService>()).GetSaveData(); }

    TempFolder folder;
    std::optional<Tovak::Test::WholeGame> game;
};

} // namespace

TEST_F(TutorialTest, EachLessonIsPassedOnceAndInItsOrder)
{
    ASSERT_TRUE(game->RunUntilIn(GameStateType::COMBAT_TUTORIAL));
    game->Pass(2);
    Publish(OnBossDeathEventArgs());
    EXPECT_EQ(Record(), R"({"combatPassed":false,"firstPassed":false,"hubPassed":false})");
    Publish(OnCombatTutorialFinishedEventArgs());
    EXPECT_EQ(Record(), R"({"combatPassed":true,"firstPassed":false,"hubPassed":false})");

    auto& maps = Get<IMapsManagerService>();
    const int64_t gems = Get<IResourcesService>().Gems();
    maps.SetSelectedLevelIndex(2);
    for (int bosses = 0; bosses < 2; ++bosses)
        Publish(OnBossDeathEventArgs());
    EXPECT_EQ(Record(), R"({"combatPassed":true,"firstPassed":true,"hubPassed":false})");
    EXPECT_EQ(Get<IResourcesService>().Gems(), gems + 20);
    EXPECT_EQ(maps.SelectedLevelIndex(), 0);
}

TEST_F(TutorialTest, LessonsArePassedAfterAnUnreadableRecord)
{
    ASSERT_TRUE(game->RunUntilIn(GameStateType::COMBAT_TUTORIAL));
    auto& lessons = *Engine::Instantiate("Tutorials").Find<ISaveable>();
    EXPECT_THROW(lessons.OnLoad("scribble"), std::invalid_argument);
    Publish(OnCombatTutorialFinishedEventArgs());
    EXPECT_EQ(lessons.GetSaveData(), R"({"combatPassed":true,"firstPassed":false,"hubPassed":false})");
}

// He skips while the last enemy falls: the lesson still ends once.
TEST_F(TutorialTest, ASkippedLessonEndsOnce)
{
    struct Loadings : ISubscriber<OnStartLoadSequenceEventArgs>
    {
        int count = 0;
        void Handler(const void*, const OnStartLoadSequenceEventArgs&) override { ++count; }
    } loadings;
    ASSERT_TRUE(game->RunUntilIn(GameStateType::COMBAT_TUTORIAL));
    game->Pass(2);
    Get<IEventAggregator>().Subscribe<OnStartLoadSequenceEventArgs>(&loadings);
    Publish(OnTutorialSkippedEventArgs());
    for (int i = 0; i < 12; ++i) {
        Publish(OnSpawnablePickedEventArgs());
        Publish(OnEnemyDeathEventArgs());
    }
    Publish(OnTutorialSkippedEventArgs());
    game->Pass(10);
    EXPECT_EQ(loadings.count, 1);
}
