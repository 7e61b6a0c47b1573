#include "engine/content/Template.h"
#include "game/campaign/enemies/EnemyBaseController.h"
#include "game/combat/targets/EnemyAttackable.h"
#include "tests/game/campaign/Meadow.h"

#include <gtest/gtest.h>

using namespace Tovak;
using namespace Tovak::Test;
using Engine::Vec3;

namespace {

struct EnemiesTest : testing::Test, Meadow
{
    EnemyBaseController& Spawn(const std::string& kind, Vec3 place = {6, 0, 0})
    {
        return Meadow::Spawn<EnemyBaseController>(kind, place);
    }
    static void Hit(EnemyBaseController& enemy, int damage)
    {
        enemy.Find<EnemyAttackable>()->TakeDamage(damage, {1, 0, 0}, WeaponSubType::PISTOL, 0);
    }
    bool Until(const std::function<bool()>& condition, double seconds)
    {
        for (int frames = static_cast<int>(seconds * 60); frames > 0 && !condition(); --frames)
            world.Frame();
        return condition();
    }
};

// Whoever can be spawned and fights.
std::vector<std::string> Kinds()
{
    std::vector<std::string> kinds;
    for (const auto& kind : Engine::Content::All<BaseSpawnable>()) {
        auto& made = kind->Prefab()->Instantiate(nullptr, [](auto& object) { object.SetActive(false); });
        if (made.Find<EnemyBaseController>())
            kinds.push_back(kind->Name());
        made.Destroy();
    }
    return kinds;
}

} // namespace

TEST_F(EnemiesTest, EveryKindFindsAndHurtsTheHero)
{
    const std::vector<std::string> kinds = Kinds();
    EXPECT_GE(kinds.size(), 7u);
    for (const std::string& kind : kinds) {
        hero->SetHealth(1);
        EnemyBaseController& enemy = Spawn(kind, {9, 0, 3});
        EXPECT_TRUE(Until([&] { return hero->HitPoints() < 100; }, 15)) << kind;
        EXPECT_GT(hero->HitPoints(), 70) << kind;
        enemy.Object().Destroy();
        Pass(2);
    }
    EXPECT_EQ(level->selfRemovals, 1) << "the chicken's own end";
    EXPECT_EQ(level->kills, 0);
}

TEST_F(EnemiesTest, OneThatDiedComesBackAsNew)
{
    EnemyBaseController& thief = Spawn("Thieves");
    Pass(0.5);
    EXPECT_EQ(thief.GetTransform().LocalScale(), Vec3(1));
    Hit(thief, 10);
    EXPECT_EQ(thief.CurrentState(), EnemyStateType::GET_HIT);
    const float before = thief.GetTransform().Position().x;
    Pass(0.2);
    EXPECT_GT(thief.GetTransform().Position().x, before + 0.5f) << "thrown back";
    Hit(thief, 50);
    Hit(thief, 50);
    EXPECT_EQ(thief.CurrentState(), EnemyStateType::DEATH);
    EXPECT_TRUE(Until([&] { return !thief.Object().IsActive(); }, 2.1));
    EXPECT_EQ(level->kills, 1);

    EXPECT_EQ(&Spawn("Thieves"), &thief);
    const auto& health = *thief.Find<EnemyAttackable>();
    EXPECT_FALSE(health.IsDead());
    EXPECT_EQ(health.HitPoints(), health.CurrentMaxHitPoints());
    thief.Find<EffectsManager>()->AddEffect(Engine::Content::Get<Effect>("SpeedEffect"), 0.5f, 1);
    Pass(1.1);
    EXPECT_EQ(thief.Find<IBonusManager>()->GetBonus(BonusType::SPEED), 0);
    EXPECT_EQ(thief.GetTransform().LocalScale(), Vec3(1));
}

TEST_F(EnemiesTest, FallLimpAndStandUprightInTheirNextLife)
{
    EnemyBaseController& hobo = Spawn("Hobos", {4, 0, 4});
    Pass(0.5);
    const Engine::SceneObject& head = *hobo.Object().FindChild("Figure/Hips/Torso/Head");
    const float upright = head.Position().y;
    const float before = hobo.GetTransform().Position().x;
    Hit(hobo, 1000);
    Pass(1.4);
    EXPECT_LT(head.Position().y, upright / 2);
    EXPECT_GT(head.Position().y, -0.1f);
    EXPECT_GT(hobo.GetTransform().Position().x, before + 1) << "the way that he was hit";
    EXPECT_NEAR(hobo.GetTransform().Position().x, head.Position().x, 1.2f) << "his shadow lies elsewhere";
    EXPECT_TRUE(Until([&] { return !hobo.Object().IsActive(); }, 2));

    ASSERT_EQ(&Spawn("Hobos", {-4, 0, 4}), &hobo);
    Pass(0.5);
    EXPECT_NEAR(head.Position().y, upright, 0.15f);
    EXPECT_TRUE(Until([&] { return hero->HitPoints() < 100; }, 15)) << "he fights again";
}

TEST_F(EnemiesTest, AFallCountsOnceAndBringsItBack)
{
    for (const char* kind : {"Thieves", "Chickens"}) {
        level->kills = 0;
        EnemyBaseController& enemy = Spawn(kind);
        Pass(0.5);
        enemy.GetTransform().SetPosition({0, -50, 0});
        EXPECT_TRUE(Until([&] { return !enemy.Object().IsActive(); }, 4)) << kind;
        EXPECT_EQ(level->kills, 1) << kind;
    }
}

TEST_F(EnemiesTest, LeaveWhenTheFightIsOver)
{
    EnemyBaseController& bear = Spawn("Bears");
    EnemyBaseController& dead = Spawn("Thieves", {-6, 0, 0});
    Pass(0.5);
    Hit(dead, 100);
    Publish(OnSubMapWinConditionReached());
    Publish(OnSubMapWinConditionReached());
    EXPECT_EQ(bear.CurrentState(), EnemyStateType::DISAPPEAR);
    EXPECT_EQ(dead.CurrentState(), EnemyStateType::DEATH);
    Pass(0.6);
    EXPECT_FALSE(bear.Object().IsActive());
    EXPECT_FALSE(dead.Object().IsActive()) << "its body goes at once";
}

TEST_F(EnemiesTest, StrollAboutOnceTheHeroIsDead)
{
    EnemyBaseController& thief = Spawn("Thieves");
    Pass(0.5);
    hero->Kill();
    EXPECT_EQ(thief.CurrentState(), EnemyStateType::WANDER);
    const Vec3 before = thief.GetTransform().Position();
    Pass(2);
    EXPECT_GT(Engine::Distance(thief.GetTransform().Position(), before), 0.5f);
}

TEST_F(EnemiesTest, AStunnedOneStandsStill)
{
    EnemyBaseController& thief = Spawn("Thieves", {12, 0, 0});
    Pass(1);
    thief.Find<EnemyAttackable>()->TakeEffects({Engine::Content::Get<Effect>("DizzyEffect")});
    Pass(0.3);
    const Vec3 before = thief.GetTransform().Position();
    Pass(1.5);
    EXPECT_LT(Engine::Distance(thief.GetTransform().Position(), before), 0.2f);
    Pass(2);
    EXPECT_GT(Engine::Distance(thief.GetTransform().Position(), before), 1);
}

TEST_F(EnemiesTest, AChickenShotDownHurtsNobody)
{
    EnemyBaseController& chicken = Spawn("Chickens", {5, 0, 0});
    ASSERT_TRUE(Until([&] { return chicken.CurrentState() == EnemyStateType::ATTACK; }, 5));
    Pass(0.3);
    Hit(chicken, 1);
    EXPECT_EQ(chicken.CurrentState(), EnemyStateType::GET_HIT) << "caught while it charges";
    Hit(chicken, 100);
    Pass(2);
    EXPECT_EQ(hero->HitPoints(), 100);
    EXPECT_EQ(level->kills, 1);
    EXPECT_EQ(level->selfRemovals, 0);
    EXPECT_FALSE(chicken.Object().IsActive());
}

TEST_F(EnemiesTest, TrainingDummiesOnlyTakeHits)
{
    tutorial->combat = false;
    EnemyBaseController& thief = Spawn("Thieves", {12, 0, 0});
    Pass(0.5);
    Hit(thief, 1);
    Pass(0.1);
    EXPECT_EQ(thief.CurrentState(), EnemyStateType::DO_NOTHING);
    hero->Kill();
    EXPECT_EQ(thief.CurrentState(), EnemyStateType::DISAPPEAR);
}
