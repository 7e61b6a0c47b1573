/*
 * Tests the tabs of the options and the leaderboard in one of them. FullLeaderboard stands in for
 * the platform: it keeps the callbacks it is given, and a test calls them when it likes, even late
 * or out of turn. Loading goes from the player's own score to a range of scores, then to the names
 * of their owners, and rows appear once the names are there.
 */
#include "engine/ui/Label.h"
#include "game/devtools/tabs/LeaderboardListing.h"
#include "game/devtools/tabs/LeaderboardUIController.h"
#include "game/devtools/tabs/NoLeaderboardService.h"
#include "tests/game/PartialGame.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace Tovak;

namespace {

// Answers when the test wants it to.
struct FullLeaderboard : NoLeaderboardService
{
    int fromRank = 0;
    std::function<void(const std::string&, const std::vector<LeaderboardScore>&)> tellScores;
    std::function<void(const std::vector<LeaderboardUser>&)> tellNames;
    bool LoadScores(const std::string&, int from, int, LeaderboardTimeScope, LeaderboardUserScope,
                    std::function<void(const std::string&, const std::vector<LeaderboardScore>&)> OnLoaded,
                    std::function<void()>) override
    {
        // Kept for the test, which checks at which rank the board begins to ask.
        fromRank = from;
        tellScores = std::move(OnLoaded);
        return true;
    }
    bool GetDisplayNames(std::function<void(const std::vector<LeaderboardUser>&)> OnLoaded,
                         const std::vector<std::string>&) override
    {
        // A later request replaces this callback, so a test that wants to answer the earlier one
        // must copy it first.
        tellNames = std::move(OnLoaded);
        return true;
    }
};

struct OptionsTabsTest : testing::Test, Tovak::Test::PartialGame
{
    OptionsTabsTest()
    {
        Add<LeaderboardUIController>("OptionsTabs");
        Advance(0.1);
    }
    std::string Rows()
    {
        // Gives each row as "rank, score; ", so one comparison covers the texts, the order and the
        // number of rows.
        std::string rows;
        for (const LeaderboardListing* row : canvas.FindAllInChildren<LeaderboardListing>(false))
            for (const auto& [part, end] : {std::pair("Rank", ", "), {"Score", "; "}})
                rows += row->Object().FindChild(part)->Find<Label>()->Text() + end;
        return rows;
    }
};

} // namespace

TEST_F(OptionsTabsTest, OneIsShownAtATimeInTheirOrder)
{
    EXPECT_TRUE(finger.IsVisible("Leaderboard/Tab"));
    EXPECT_FALSE(finger.IsVisible("Mail/Tab"));
    EXPECT_FALSE(finger.IsVisible("Leaderboard/Tab/Loading"));
    EXPECT_EQ(Rows(), "");
    finger.Tap("OptionsTabs/Next");
    EXPECT_FALSE(finger.IsVisible("Leaderboard/Tab"));
    EXPECT_TRUE(finger.IsVisible("Mail/Tab"));
}

TEST_F(OptionsTabsTest, TheLeaderboardBeginsNearThePlayer)
{
    auto& platform = world.AddObject("Platform").AddComponent<FullLeaderboard>();
    ServiceProvider::AddOrReplaceService<ILeaderboardService>(&platform);
    auto& board = *canvas.FindInChildren<LeaderboardUIController>();
    // The list begins three places above the player: rank 8 asks from 5 and rank 100 from 97. Rank
    // 7 would give 4, but up to there the list starts at the top.
    for (const auto& [rank, first] : {std::pair(7, 1), {8, 5}, {100, 97}}) {
        const LeaderboardScore own{"me", 10, rank, "10"};
        board.OnLocalUserScoreLoaded("Kills", &own);
        EXPECT_EQ(platform.fromRank, first) << rank;
    }
    // A player without a score gets the top of the list. The last request began at 97, so the 1
    // must come from this call.
    board.OnLocalUserScoreLoaded("Kills", nullptr);
    EXPECT_EQ(platform.fromRank, 1);

    platform.tellScores("Kills", {{"old", 1, 1, "1"}});
    // Copied before the second set of scores asks for names and overwrites it.
    const auto outdated = platform.tellNames;
    platform.tellScores("Kills",
                        {{"a", 30, 1, "30 kills"}, {"b", 20, -1, "20 kills"}, {"c", 10, 3, "10 kills"}});
    Advance(0.1);
    // The answer to the first request comes after the second was made. It must not bring up Olga,
    // nor rows without names.
    outdated({{"old", "Olga"}});
    Advance(0.1);
    EXPECT_EQ(Rows(), "") << "the names are missing";
    platform.tellNames({{"a", "Ann"}, {"b", "Ben"}, {"c", "Cleo"}});
    Advance(0.1);
    // Ben is left out because his rank is -1, and Cleo keeps rank 3 instead of moving up. The
    // score shown is the formatted text, "30 kills", not the number 30.
    EXPECT_EQ(Rows(), "1.  Ann, 30 kills; 3.  Cleo, 10 kills; ");
}
