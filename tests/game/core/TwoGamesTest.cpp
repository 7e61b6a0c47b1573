/*
 * Runs two whole games side by side in one process and checks that settings, platform services and
 * the game manager are kept apart. Both are stepped in turn until they reach the hub, and
 * World::Inside picks the game that a global lookup refers to.
 */
#include "tests/engine/TempFolder.h"
#include "tests/game/core/WholeGame.h"

#include <gtest/gtest.h>

using namespace Tovak;
using Test::WholeGame;

TEST(TwoGamesTest, EachHasItsOwnPlayerSettingsAndServices)
{
    TempFolder folders[2];
    // Both folders are filled before either game starts, so that neither stops at the questions of
    // a first start.
    for (const TempFolder& folder : folders)
        WholeGame::Answer(folder.Path());
    WholeGame first(folders[0].Path()), second(folders[1].Path());
    int frames = 0;
    for (bool isOneLeft = true; isOneLeft && frames < 3600; ++frames) {
        isOneLeft = false;
        for (WholeGame* game : {&first, &second}) {
            game->world.Frame();
            const Engine::World::Inside inside(game->world);
            isOneLeft |= game->Manager().StateMachine().currentStateType != GameStateType::HUB;
        }
    }
    ASSERT_LT(frames, 3600);
    const auto in = [](WholeGame& game, const auto& ask) {
        const Engine::World::Inside inside(game.world);
        return ask();
    };
    in(first, [] { return Engine::Settings::SetInt("side", 1), 0; });
    EXPECT_EQ(in(second, [] { return Engine::Settings::GetInt("side"); }), 0);
    EXPECT_NE(in(first, [] { return &Platform::Services::Get(); }),
              in(second, [] { return &Platform::Services::Get(); }));
    EXPECT_NE(in(first, [] { return MasterGameManager::Instance(); }),
              in(second, [] { return MasterGameManager::Instance(); }));
}
