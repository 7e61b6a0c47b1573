#include "game/combat/effects/EffectsManager.h"
#include "game/combat/props/EnvironmentAttackable.h"
#include "game/combat/targets/DazuAttackable.h"
#include "game/combat/targets/DizAttackable.h"
#include "game/combat/targets/EnemyAttackable.h"
#include "tests/game/combat/CombatRun.h"

#include <gtest/gtest.h>

using namespace Tovak;
using namespace Tovak::Test;

namespace {

constexpr auto Gun = WeaponSubType::PISTOL;

struct TargetsTest : testing::Test, CombatRun
{
    // A unit with a health of this class.
    template <class Health> Health& Make()
    {
        Engine::World::Building building(world);
        Engine::SceneObject& unit = world.AddObject("Unit");
        unit.AddComponent<BonusManager>();
        unit.AddComponent<EffectsManager>();
        return unit.AddComponent<Health>();
    }
    DazuAttackable& PlayingHero()
    {
        auto& hero = Make<DazuAttackable>();
        world.Frame();
        Publish(OnMapStarPlayEventArgs{false});
        return hero;
    }
    static IBonusManager& BonusesOf(Attackable& unit) { return *unit.Find<IBonusManager>(); }
    static void Hit(Attackable& target, int damage, uint8_t team = 99)
    {
        target.TakeDamage(damage, Engine::Forward, Gun, team);
    }
};

} // namespace

TEST_F(TargetsTest, ReduceDamageNeverBelowNothing)
{
    auto& hero = PlayingHero();
    constexpr struct
    {
        float reduction;
        int damage, lost;
    } Cases[] = {{0, 10, 10}, {0.25f, 10, 7}, {0.1f, 10, 9}, {1, 10, 0}, {1.5f, 10, 0}, {0.3f, 1, 0}};
    for (const auto& test : Cases) {
        hero.SetHealth(1);
        BonusesOf(hero)._Reset();
        BonusesOf(hero).AddBonus(BonusType::DAMAGE_REDUCTION, test.reduction);
        Hit(hero, test.damage);
        EXPECT_EQ(hero.HitPoints(), 100 - test.lost) << test.reduction;
    }
    EXPECT_TRUE(hero.LostHP);
    const int before = hero.HitPoints();
    Hit(hero, 50, hero.Team());
    hero.EnableShield(true);
    Hit(hero, 50);
    hero.EnableShield(false);
    Publish(OnSubMapWinConditionReached());
    Hit(hero, 50);
    EXPECT_EQ(hero.HitPoints(), before);
}

TEST_F(TargetsTest, LetTheHeroRiseOnceAndDieOnce)
{
    auto& hero = PlayingHero();
    Diary diary(hero);
    const Heard<OnWaitingForRevivalEventArgs> waiting(diary, "WAITING");
    const Heard<OnDazuDeathEventArgs> death(diary, "DEATH");
    const Heard<OnRevivalEventArgs> revival(diary, "REVIVAL");
    Hit(hero, 130);
    Hit(hero, 130);
    EXPECT_EQ(diary.Read(), "hp -30, hp 0, WAITING, ");
    hero.Revive();
    EXPECT_EQ(diary.Read(), "hp 100, revived, REVIVAL, ");
    Hit(hero, 100);
    EXPECT_EQ(diary.Read(), "hp 0, hp 0, death, DEATH, ");
    hero.Kill(Engine::Up); // as a kill floor does, frame after frame
    hero.Kill();
    EXPECT_EQ(diary.Read(), "");

    Publish(OnMapStarPlayEventArgs{false}); // the next sub-map changes nothing
    EXPECT_TRUE(hero.IsDead());
}

TEST_F(TargetsTest, KeepTheShareOfHealthWhenTheMaximumChanges)
{
    auto& hero = PlayingHero();
    constexpr struct
    {
        int before;
        float bonus;
        int maximum, after;
    } Cases[] = {{50, 0.5f, 150, 75}, {1, 2, 300, 3}, {100, 0.1f, 110, 110}};
    for (const auto& test : Cases) {
        BonusesOf(hero)._Reset();
        hero.SetHealth(static_cast<float>(test.before) / 100);
        BonusesOf(hero).AddBonus(BonusType::HP, test.bonus);
        EXPECT_EQ(hero.CurrentMaxHitPoints(), test.maximum);
        EXPECT_EQ(hero.HitPoints(), test.after);
    }
    hero.SetHealth(0.004f); // hardly alive among 110
    BonusesOf(hero).AddBonus(BonusType::HP, -0.9f);
    hero.SetHealth(1);
    Hit(hero, hero.HitPoints() - 1);
    BonusesOf(hero).AddBonus(BonusType::HP, -0.1f);
    EXPECT_EQ(hero.HitPoints(), 1) << "nobody lives without a hit point";
}

TEST_F(TargetsTest, HealTheHeroByFractionsButNotTheDog)
{
    auto& hero = PlayingHero();
    Hit(hero, 50);
    for (const int healed : {50, 50, 51}) {
        hero.Heal(0.004f, true);
        EXPECT_EQ(hero.HitPoints(), healed);
    }
    auto& dog = Make<DizAttackable>();
    world.Frame();
    dog._Reset();
    Hit(dog, 60);
    for (int i = 0; i < 10; ++i)
        dog.Heal(0.004f, true);
    EXPECT_EQ(dog.HitPoints(), 40);
    dog.Heal(0.025f, true); // 2.5 rounds to the even 2
    EXPECT_EQ(dog.HitPoints(), 42);
    BonusesOf(dog).AddBonus(BonusType::HP, 0.1f);
    EXPECT_EQ(dog.CurrentMaxHitPoints(), 110);
    EXPECT_EQ(dog.HitPoints(), 47);
}

TEST_F(TargetsTest, TellOfAnEnemysDeathInOrder)
{
    auto& enemy = Make<EnemyAttackable>();
    Diary diary(enemy);
    const Heard<OnEnemyDeathEventArgs> death(diary, "DEATH");
    const auto& tracked = Service<ITracker<IAttackable>>().GetAll();
    EXPECT_EQ(tracked.size(), 1u);
    Hit(enemy, 10);
    Hit(enemy, 10, Attackable::EnemyTeam);
    Hit(enemy, 25);
    Hit(enemy, 25);
    enemy.Kill({});
    EXPECT_EQ(diary.Read(), "hp 20, hit, hp -5, death, DEATH, deathblow, ");
    EXPECT_TRUE(tracked.empty());
    EXPECT_EQ(Count(StatKey::DAMAGE), 35);
    EXPECT_EQ(Count(StatKey::ENEMY_KILL), 1);
    EXPECT_EQ(Count(StatKey::PISTOL_KILL), 1);

    enemy._Reset();
    EXPECT_EQ(enemy.HitPoints(), 30);
    diary.Read();
    enemy.Kill({});
    EXPECT_EQ(diary.Read(), "death, DEATH, ");
    EXPECT_THROW(enemy.Revive(), std::logic_error);
}

TEST_F(TargetsTest, GrowWithTheLevelOnceTheTutorialIsPassed)
{
    auto& enemy = Make<EnemyAttackable>();
    auto& effects = *enemy.Find<IEffectsManager>();
    const auto& combat = Service<ICombatService>();
    tutorial->combat = false;
    for (const auto& effect : combat.GetEnemyProgressionEffects(Difficulty::HEROIC, 3))
        effects.AddEffect(effect);
    EXPECT_EQ(enemy.HitPoints(), 30);
    tutorial->combat = true;
    Hit(enemy, 15);
    for (const auto& effect : combat.GetEnemyProgressionEffects(Difficulty::HEROIC, 3))
        effects.AddEffect(effect); // in place of the first
    EXPECT_EQ(enemy.CurrentMaxHitPoints(), 42);
    EXPECT_EQ(enemy.HitPoints(), 21);
    EXPECT_FLOAT_EQ(BonusesOf(enemy).GetBonus(BonusType::DAMAGE), 0.12f);
    for (const auto& effect : combat.GetEnemyProgressionEffects(Difficulty::HEROIC, 0))
        EXPECT_EQ(effect.value, 0);
}

TEST_F(TargetsTest, RunEffectsForTheirTimeAndNeverTwice)
{
    auto& hero = PlayingHero();
    auto& effects = *hero.Find<EffectsManager>();
    const auto effect = [](const char* name) { return Engine::Content::Get<Effect>(name); };
    const auto speed = [&] { return BonusesOf(hero).GetBonus(BonusType::SPEED); };
    effects.AddEffect(effect("SpeedEffect"), 0, 0);
    effects.AddEffect(effect("SpeedEffect"), 0.5f, 2);
    EXPECT_FLOAT_EQ(speed(), 0.5f);
    Pass(1.9);
    EXPECT_FLOAT_EQ(speed(), 0.5f);
    world.GetTime().SetScale(0);
    Pass(5);
    world.GetTime().SetScale(1);
    EXPECT_FLOAT_EQ(speed(), 0.5f);
    Pass(0.2);
    EXPECT_EQ(speed(), 0);

    effects.AddEffect(effect("BubbleEffect"), 0, 0);
    Hit(hero, 50);
    effects._Reset();
    Hit(hero, 20);
    EXPECT_EQ(hero.HitPoints(), 80);
    effects.AddEffect(effect("SnackEffect"), 0.1f, 0);
    EXPECT_EQ(hero.HitPoints(), 90);
    effects.AddEffect(effect("BerserkerEffect"), 0.1f, 0);
    Hit(hero, 25);
    world.Frame();
    EXPECT_FLOAT_EQ(BonusesOf(hero).GetBonus(BonusType::DAMAGE), 0.24f);
}

TEST_F(TargetsTest, CountHitsOnPropsAndScatterTheirPieces)
{
    Engine::SceneObject& crate = Engine::Instantiate("BreakableCrate");
    auto& prop = *crate.Find<EnvironmentAttackable>();
    const Engine::SceneObject& piece = *crate.FindChild("Pieces/Lid");
    world.Frame();
    EXPECT_FALSE(piece.IsActive());
    Hit(prop, 500, Attackable::NoTeam);
    EXPECT_FALSE(prop.IsDead());
    Hit(prop, 1);
    EXPECT_TRUE(prop.IsDead());
    prop.Kill({});
    EXPECT_EQ(level->props, 1);
    Pass(0.5);
    EXPECT_GT(piece.Position().z, 0.5f);
    const Engine::Ref<Engine::SceneObject> remains(crate);
    Pass(4);
    EXPECT_FALSE(remains);

    auto& barrel = *Engine::Instantiate("BreakableBarrel").Find<EnvironmentAttackable>();
    barrel.TakeDamage(1, {}, WeaponSubType::ROCKET, 0);
    EXPECT_TRUE(barrel.IsDead());
}
