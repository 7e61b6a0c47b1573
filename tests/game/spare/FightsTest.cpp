#include "engine/content/Content.h"
#include "engine/physics/Collider.h"
#include "game/spare/fights/DashController.h"
#include "tests/engine/TempFolder.h"
#include "tests/game/combat/CombatRun.h"

#include <gtest/gtest.h>

using namespace Tovak;
using namespace Tovak::Test;

TEST(SpareFightsTest, AnyFigureCanDashUntilAWallStopsIt)
{
    CombatRun run;
    TempFolder folder;
    folder.Write("templates/Runner.json", R"({"components": [
        {"type": "CharacterMover", "center": [0, 1.2, 0], "radius": 0.4, "height": 2.4}, {"type": "Animator"},
        {"type": "CharacterControllerWrapper"}, {"type": "DashController"}]})");
    Engine::Content::Load(folder.Path());
    auto& dash = *Engine::Instantiate("Runner").Find<DashController>();
    run.Pass(0.1);
    dash.DashSetup({1, 0, 0});
    dash.StartDash();
    run.Pass(1);
    const float way = dash.GetTransform().Position().x;
    EXPECT_NEAR(way, 5.5f, 0.5f); // half a second at 6 to 14 metres a second

    run.world.AddObject("Wall").AddComponent<Engine::BoxCollider>().SetBox({way + 2, 2, 0}, {0.2f, 4, 9});
    dash.StartDash();
    run.Pass(1);
    EXPECT_NEAR(dash.GetTransform().Position().x, way + 1.5f, 0.1f);
}
