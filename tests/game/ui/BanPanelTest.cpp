/*
 * Follows the ban panel through a countdown that the player closes and one that runs out. Two
 * clocks are involved: Advance lets the panel refresh, while the time that is left comes from a
 * time service which the test sets by hand. The service is replaced before the panel is
 * instantiated.
 */
#include "game/core/time/ITimeService.h"
#include "game/ui/screens/popups/IBanPanelUIService.h"
#include "tests/game/PartialGame.h"

#include <gtest/gtest.h>

using namespace Tovak;

namespace {

struct Clock : ITimeService
{
    // Moves only when a test assigns it, however far the game is advanced.
    DateTime now{2024, 3, 10, 12};
    bool IsInited() const override { return true; }
    DateTime GetCurrentTime() const override { return now; }
};

} // namespace

TEST(BanPanel, CountsDownUntilItIsClosedOrTheBanIsOver)
{
    Tovak::Test::PartialGame game;
    const auto clock = std::make_shared<Clock>();
    ServiceProvider::AddOrReplaceService<ITimeService>(clock);
    Engine::Instantiate("BanPopUp", &game.canvas);
    auto& panel = Service<IBanPanelUIService>();
    int closed = 0, expired = 0;
    const auto show = [&](DateTime until) {
        panel.Init(
            BanData{until}, [&] { ++closed; }, [&] { ++expired; });
    };

    show({2024, 3, 10, 13, 2, 3}); // hours are not part of the text
    game.Advance(0.5);
    EXPECT_EQ(game.finger.Text("Message"), "You can play online again in 2 min 3 s.");
    clock->now = {2024, 3, 10, 12, 0, 1};
    game.Advance(1);
    EXPECT_EQ(game.finger.Text("Message"), "You can play online again in 2 min 2 s.");
    game.finger.Tap("OK");
    EXPECT_FALSE(game.finger.IsVisible("Message"));

    show({2024, 3, 10, 12, 0, 2});
    // Now equals the end of the ban, so nothing is left. The next refresh hides the panel and
    // calls expired, while closed keeps its 1 from the tap on OK.
    clock->now = {2024, 3, 10, 12, 0, 2};
    game.Advance(1.1);
    EXPECT_FALSE(game.finger.IsVisible("Message"));
    EXPECT_EQ(closed, 1);
    EXPECT_EQ(expired, 1);
}
