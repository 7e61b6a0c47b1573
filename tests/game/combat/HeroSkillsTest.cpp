#include "game/combat/attack/DashController.h"
#include "game/combat/turret/Turret.h"
#include "game/items/inventory/EquipedWeaponSlot.h"
#include "game/items/skills/Skill.h"
#include "game/items/skills/SkillData.h"
#include "tests/engine/TempFolder.h"
#include "tests/game/combat/FightingHero.h"

#include <gtest/gtest.h>

using namespace Tovak;
using namespace Tovak::Test;

namespace {

struct HeroSkillsTest : testing::Test, FightingHero
{
    Inventory& Bag() { return *Hero().Find<Inventory>(); }
    void Use(const char* skill, int slot)
    {
        Bag().EquipSkill(std::make_shared<Skill>(Engine::Content::Get<SkillData>(skill), 0), slot);
        for (const auto& weapon : Bag().EquipedSkillWeapons())
            weapon->SpawnWeaponObject(); // as the next level would
        EXPECT_TRUE(Bag().ActivateSkill(slot, true)) << skill;
    }
};

} // namespace

TEST_F(HeroSkillsTest, ThrowAndSummon)
{
    Post& post = Place(Hero().Position() + Hero().Forward() * 8.0f);
    for (const char* thrown : {"HotFrag", "Sweeper"}) {
        post.blows.clear();
        Use(thrown, 0);
        Pass(4);
        EXPECT_FALSE(post.blows.empty()) << thrown;
    }
    Use("TinyFriend", 1);
    world.Frame();
    const auto& turrets = ServiceProvider::GetService<ITracker<Turret>>().GetAll();
    EXPECT_EQ(turrets.size(), 1u);
}

TEST(DashTest, AnyFigureCanDashUntilAWallStopsIt)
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
