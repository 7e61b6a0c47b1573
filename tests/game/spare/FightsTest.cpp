/*
 * Tests spare parts of the fights in a world set up by CombatRun: a dash that walls stop, whistle
 * points that come and go with their sub-map, and special upgrades read from content. Dash and
 * upgrades take their data from a temporary folder, while the whistle point is driven by published
 * events. Where a part talks to a service, the test puts its own object in that place and looks at
 * what arrives there.
 */
#include "engine/content/Content.h"
#include "engine/physics/Collider.h"
#include "game/core/Tracker.h"
#include "game/spare/fights/DashController.h"
#include "game/spare/fights/SpecialUpgrade.h"
#include "game/spare/fights/WhistlePoint.h"
#include "tests/engine/TempFolder.h"
#include "tests/game/combat/CombatRun.h"

#include <gtest/gtest.h>

using namespace Tovak;
using namespace Tovak::Test;

TEST(SpareFightsTest, AnyFigureCanDashUntilAWallStopsIt)
{
    CombatRun run;
    TempFolder folder;
    // Holds only what a dash needs to move a body, with nothing of a player, to show that the dash
    // does not depend on one.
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

    // The wall's middle is 2 metres ahead and it is 0.2 thick, so its near side is at 1.9. Less
    // the runner's radius of 0.4, its centre must stop at 1.5.
    run.world.AddObject("Wall").AddComponent<Engine::BoxCollider>().SetBox({way + 2, 2, 0}, {0.2f, 4, 9});
    // Not set up again: the direction of the first dash still holds. Unhindered it would go about
    // 5.5 metres, well past the wall.
    dash.StartDash();
    run.Pass(1);
    EXPECT_NEAR(dash.GetTransform().Position().x, way + 1.5f, 0.1f);
}

TEST(SpareFightsTest, AWhistleIsHeardInItsSubMapOnly)
{
    CombatRun run;
    Tracker<WhistlePoint> points;
    ServiceProvider::AddOrReplaceService<ITracker<WhistlePoint>>(&points);
    auto& point = run.world.AddObject("Whistle").AddComponent<WhistlePoint>();
    // The point enters the tracker by itself when it is added. With a single entry the random
    // choice is certain, and with none it is null.
    EXPECT_EQ(points.GetRandom(), &point);
    run.Publish(OnSubMapExit{false});
    EXPECT_EQ(points.GetRandom(), nullptr);
    // Switching the object on again is enough to bring the point back into the tracker.
    point.Object().SetActive(true);
    EXPECT_EQ(points.GetRandom(), &point);
    run.Publish(OnDazuDeathEventArgs());
    EXPECT_FALSE(point.Object().IsActive());
}

TEST(SpareFightsTest, SpecialUpgradesHaveOneFixedEffect)
{
    CombatRun run;
    TempFolder folder;
    folder.Write("assets/Upgrades.json", R"({
        "Critical": {"type": "CriticalBulletSpecialUpgrade", "CriticalRate": 0.25, "CriticalBonus": 2},
        "Drops": {"type": "EnvironmentDropSpecialUpgrade", "DollarDropValueRange": [1, 3], "DollarDropRate": 50},
        "Learning": {"type": "ExpBonusSpecialUpgrade", "ExpBonusRate": 5},
        "Health": {"type": "MaxHealthSpecialUpgrade", "MaxHealthPercAddition": 50},
        "Bounty": {"type": "MonsterDropSpecialUpgrade", "MonsterDollarDropBonus": 4},
        "Ammo": {"type": "StartingAmmoSpecialUpgrade", "StartingMagazine": 3},
        "Reload": {"type": "WeaponReloadSpecialUpgrade", "WeaponReloadRate": 25}})");
    Engine::Content::Load(folder.Path());
    // What each upgrade should give: its bonus for the figure and the arguments for its text.
    // Percentages of health and reloading become fractions in the bonus, such as 50 to 0.5, but
    // the text keeps 50; the critical rate is a fraction in the content already. Drops, Learning
    // and Bounty leave the bonus empty.
    const struct
    {
        const char* name;
        BonusContainer bonus;
        std::vector<Engine::TextArgument> parameters;
    } cases[] = {{"Critical", {.criticalChanceBonus = 0.25f, .criticalBonus = 2}, {2.0f}},
                 {"Drops", {}, {1, 3, 50.0f}},
                 {"Learning", {}, {5.0f}},
                 {"Health", {.hpBonusPerc = 0.5f}, {50}},
                 {"Bounty", {}, {4.0f}},
                 {"Ammo", {.maxStartAmmoBonus = 3}, {}},
                 {"Reload", {.reloadSpeedReductionBonus = 0.25f}, {25.0f}}};
    for (const auto& [name, bonus, parameters] : cases) {
        const auto upgrade = Engine::Content::Get<SpecialUpgrade>(name);
        EXPECT_EQ(upgrade->GetBonus(), bonus) << name;
        EXPECT_EQ(upgrade->Parameters(), parameters) << name;
    }

    // Takes the level's place to catch what the upgrade sets. All four arguments are kept as
    // floats, so that one comparison covers them.
    struct Level : CountedKills
    {
        std::vector<float> drops;
        void SetEnvironmentDrop(IntRange range, float chance, bool enable) override
        {
            drops = {static_cast<float>(range[0]), static_cast<float>(range[1]), chance,
                     static_cast<float>(enable)};
        }
    } level;
    ServiceProvider::AddOrReplaceService<IInGameManager>(&level);
    Engine::Content::Get<SpecialUpgrade>("Drops")->Enable(true);
    // The range arrives unchanged, the rate of 50 percent as a chance of 0.5, and the last 1 is
    // the flag given to Enable.
    EXPECT_EQ(level.drops, (std::vector{1.0f, 3.0f, 0.5f, 1.0f}));
}
