/*
 * Runs the whole game and clicks the developer tools beside it: one button hides and shows the
 * interface, another puts stats on enemies and takes them off. It checks the hub first, then
 * enters a map, since the second button needs enemies to act on.
 */
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/combat/targets/EnemyAttackable.h"
#include "tests/engine/TempFolder.h"
#include "tests/game/core/WholeGame.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace Tovak;

TEST(DeveloperToolsTest, StandBesideTheWholeGame)
{
    const TempFolder folder;
    Tovak::Test::WholeGame::Answer(folder.Path());
    Tovak::Test::WholeGame game(folder.Path());
    ASSERT_TRUE(game.RunUntilIn(GameStateType::HUB));
    EXPECT_NE(Files::Read(folder.Path() + "/log.txt").value_or("").find("~~ end"), std::string::npos);

    SceneObject& interface = game.world.Find<CanvasGroup>()->Object();
    SceneObject& tools = *interface.FindChild("DeveloperTools");
    // The button is a switch: the first click takes alpha to 0, the second back to 1.
    for (const float alpha : {0.0f, 1.0f}) {
        tools.FindChild("Interface")->Find<Button>()->Clicked();
        EXPECT_EQ(interface.Find<CanvasGroup>()->Alpha(), alpha);
    }

    auto& maps = Service<IMapsManagerService>();
    maps.SetSelectedLevelIndex(0);
    game.Manager().OnMapInfoSelected(maps.GetSelectedMapInfo());
    const auto enemies = [&] { return game.world.FindAll<EnemyAttackable>(); };
    // With no enemies the loop below would check nothing and still pass.
    ASSERT_TRUE(game.RunUntil([&] { return !enemies().empty(); }));
    for (const bool isShown : {true, false}) {
        tools.FindChild("Enemies")->Find<Button>()->Clicked();
        game.Pass(0.05);
        // The enemies are looked up anew after each click, so those that appeared meanwhile count
        // too.
        for (const EnemyAttackable* enemy : enemies())
            EXPECT_EQ(enemy->Object().FindChild("FighterStats") != nullptr, isShown);
    }
}
