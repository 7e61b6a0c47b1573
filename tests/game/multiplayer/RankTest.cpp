/*
 * Covers three parts of online ranking: rewards that wait in the save, the row of a ranking list,
 * and the screen shown during a search. Each test builds its piece from content in a partial game,
 * drives it by direct calls, and reads back the save or the texts on the canvas.
 */
#include "game/multiplayer/search/RankService.h"
#include "game/ui/framework/navigator/IUIScreenController.h"
#include "game/ui/screens/matchmaking/IMultiplayerSearchingUIService.h"
#include "game/ui/screens/ranking/RankingItemUI.h"
#include "tests/game/PartialGame.h"

#include <gtest/gtest.h>

using namespace Tovak;

namespace {

struct RankTest : testing::Test, Test::PartialGame
{
};

} // namespace

TEST_F(RankTest, APrizeWaitsInTheSaveUntilItIsClaimed)
{
    auto& ranks = *Engine::Instantiate("OnlineSearch").Find<RankService>();
    Advance(0.04);
    // The second closing brace ends the entry that record() opens around it, so this isn't valid
    // JSON by itself.
    const std::string none = R"({"Tier":0,"RankName":0}})";
    const auto record = [&none](const std::string& first) {
        return R"({"rankSaves":[{"rankName":0,"pendingReward":)" + first +
               R"(,{"rankName":1,"pendingReward":)" + none + R"(,{"rankName":2,"pendingReward":)" + none +
               R"(,{"rankName":3,"pendingReward":)" + none + "]}";
    };
    const std::string waiting = record(R"({"Tier":2,"RankName":0}})");
    ranks.OnLoad("");
    EXPECT_FALSE(ranks.GetPeddingRewardsData(RankName::MP_RANK_1V1));
    EXPECT_ANY_THROW(ranks.OnLoad("unreadable")); // so that it is kept

    ranks.OnLoad(waiting);
    EXPECT_EQ(ranks.Status(), DirtyStatus::CLEAR);
    // The text must come back exactly, so a change in the order of the fields or in the number of
    // ranks breaks this.
    EXPECT_EQ(ranks.GetSaveData(), waiting);
    ASSERT_TRUE(ranks.GetPeddingRewardsData(RankName::MP_RANK_1V1));
    EXPECT_EQ(ranks.GetPeddingRewardsData(RankName::MP_RANK_1V1)->Tier, 2);
    EXPECT_TRUE(ranks.GetRankData(RankName::MP_RANK_1V1)->HasNotification());
    EXPECT_FALSE(ranks.GetRankData(RankName::MP_RANK_SURVIVAL)->HasNotification());

    ranks.OnGrantedRewards(RankName::MP_RANK_1V1);
    EXPECT_EQ(ranks.Status(), DirtyStatus::DIRTY);
    EXPECT_FALSE(ranks.GetRankData(RankName::MP_RANK_1V1)->HasNotification());
    // The claimed prize is replaced by the empty one with Tier 0, so loading this save can't offer
    // it again.
    EXPECT_EQ(ranks.GetSaveData(), record(none));
}

TEST_F(RankTest, ARowTellsPlaceAndPointsOnceThereAreSome)
{
    struct Case
    {
        int value, position;
        std::string place, points;
    };
    // Positions start at 0, so 41 is shown as 42. Position 0 means first place only together with
    // points: with 0 points it gives a dash.
    const Case cases[] = {{0, 0, "-", "-"}, {120, 0, "1.", "120"}, {0, 41, "42.", "0"}, {-1, -1, "-", "-"}};
    auto& row = Add<RankingItemUI>("RankingRow");
    // The same row is filled again each time, so texts left from the case before would be noticed.
    for (const Case& each : cases) {
        row.Init({"Ann", RankName::MP_RANK_1V1, each.value, each.position, true});
        EXPECT_EQ(finger.Text("Position"), each.place);
        EXPECT_EQ(finger.Text("Points/Text"), each.points);
    }
}

TEST_F(RankTest, ASearchCountsItsSecondsAndCanBeCancelledOnce)
{
    Engine::Instantiate("SearchingScreen", &canvas);
    Advance(0.04);
    auto& service = Get<IMultiplayerSearchingUIService>();
    IUIScreenController& screen = service.GetController();
    int cancelled = 0;
    service.Setup([&cancelled] { ++cancelled; });
    screen.Parent().SetActive(true);
    screen.BeforeFeedbacks(true);
    // The seconds stay hidden until the transition has finished.
    EXPECT_FALSE(finger.IsVisible("Timer/Text"));
    screen.OnTransitionFinished(true);
    const std::pair<int, std::string> cases[] = {
        {0, "0 s"}, {59, "59 s"}, {60, "1 min 0 s"}, {125, "2 min 5 s"}};
    int passed = 0;
    for (const auto& [seconds, text] : cases) {
        // The extra 0.1 is added once, at the step to 59. From then on the clock stands at 59.1,
        // 60.1 and 125.1, so small errors in the frame times can't leave it just below a full
        // second.
        Advance(seconds - passed + 0.1 * (passed == 0 && seconds > 0));
        passed = seconds;
        EXPECT_EQ(finger.Text("Timer/Text"), text);
    }
    finger.Tap("Cancel");
    EXPECT_EQ(cancelled, 1);
    EXPECT_FALSE(finger.IsInteractable("Cancel"));
    screen.BeforeFeedbacks(false);
}
