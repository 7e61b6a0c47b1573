/*
 * Checks who benefits from pick-ups, how long they stay and what becomes of them afterwards. A
 * test places one away from the hero, moves the hero over it with WalkOver, and reads hit points,
 * bonuses, counts or events. Pooling is checked by comparing the addresses of the controllers
 * handed out.
 */
#include "game/campaign/spawning/SpawnableController.h"
#include "game/combat/targets/DizAttackable.h"
#include "tests/game/campaign/Meadow.h"

#include <gtest/gtest.h>

using namespace Tovak;
using namespace Tovak::Test;

namespace {

struct PickUpsTest : testing::Test, Meadow
{
    SpawnableController& Place(const char* name) { return Spawn<SpawnableController>(name, {6, 0, 0}); }
    // Time has to pass at the spot for the touch to be noticed. The hero then returns to the
    // middle, so the next pick-up placed there is not touched early.
    void WalkOver()
    {
        hero->GetTransform().SetPosition({6, 0, 0});
        Pass(0.1);
        hero->GetTransform().SetPosition({0, 0, 0});
        Pass(0.1);
    }
};

} // namespace

TEST_F(PickUpsTest, HelpWhoeverTheyAreMeantFor)
{
    hero->TakeDamage(50, {}, WeaponSubType::PISTOL, 1);
    auto& health = Place("HealthPickUps");
    WalkOver();
    EXPECT_FALSE(health.Object().IsActive());
    // The hit leaves 50 hit points and the pick-up gives back 30.
    EXPECT_EQ(hero->HitPoints(), 80);
    Place("PowerPickUps");
    WalkOver();
    EXPECT_FLOAT_EQ(hero->Find<IBonusManager>()->GetBonus(BonusType::DAMAGE), 0.3f);
    EXPECT_EQ(Count(StatKey::POWER_UP_PICK), 2);
}

TEST_F(PickUpsTest, ABiscuitIsTheDogsAlone)
{
    auto& kennel = world.AddObject("Dog", false);
    kennel.AddComponent<BonusManager>();
    kennel.AddComponent<EffectsManager>();
    auto& dog = kennel.AddComponent<DizAttackable>();
    kennel.SetActive(true);
    Pass(0.1);
    // The meadow announced its start before the dog existed, so it is announced again.
    Publish(OnMapStarPlayEventArgs{false});
    for (IAttackable* unit : std::initializer_list<IAttackable*>{hero, &dog})
        unit->TakeDamage(50, {}, WeaponSubType::PISTOL, 1);
    const int hurt = dog.HitPoints();
    Place("BiscuitPickUps");
    // The hero does the walking and the dog never moves, yet only the dog is healed.
    WalkOver();
    EXPECT_GT(dog.HitPoints(), hurt);
    EXPECT_EQ(hero->HitPoints(), 50);
}

TEST_F(PickUpsTest, AWeaponIsOnlyAnnounced)
{
    int picked = 0;
    struct Listener : ISubscriber<OnSpawnablePickedEventArgs>
    {
        // Subscribes on construction and counts into the test's own variable, which is declared
        // first and so outlives the listener.
        explicit Listener(int& picked) : picked(picked) { Service<IEventAggregator>().Subscribe(this); }
        void Handler(const void*, const OnSpawnablePickedEventArgs&) override { ++picked; }
        int& picked;
    } listener(picked);
    auto& weapon = world.AddObject("Weapon", false);
    weapon.SetPosition({6, 0, 0});
    auto& volume = weapon.AddComponent<Engine::SphereCollider>();
    volume.SetLayer(Engine::Layer::PickUp);
    volume.SetTrigger(true);
    // The type is looked up by name at run time, so its header is not needed here.
    weapon.AddComponent(*Engine::ComponentType::Find("DazuWeaponSpawnableController"));
    weapon.SetActive(true);
    // The object is destroyed when picked, and this handle then tests false where a plain
    // reference would dangle.
    const Engine::Ref<Engine::SceneObject> left = weapon;
    WalkOver();
    EXPECT_EQ(picked, 1);
    EXPECT_FALSE(left);
}

TEST_F(PickUpsTest, GoWithTheirTimeAndTheSubMap)
{
    auto& first = Place("SpeedPickUps");
    // The two waits bracket the lifetime: still there after 13.8 seconds, gone by 14.2.
    Pass(13.8);
    EXPECT_TRUE(first.Object().IsActive());
    Pass(0.4);
    EXPECT_FALSE(first.Object().IsActive());

    EXPECT_EQ(&Place("SpeedPickUps"), &first) << "from its pool, with all its time";
    first.SetShouldLastForever(true);
    Pass(20);
    EXPECT_TRUE(first.Object().IsActive());
    // Leaving twice must return the object to the pool only once. Otherwise both of the next two
    // calls to Place would hand out the same one.
    Publish(OnSubMapExit{false});
    Publish(OnSubMapExit{false});
    EXPECT_FALSE(first.Object().IsActive());
    Place("SpeedPickUps");
    EXPECT_NE(&Place("SpeedPickUps"), &first) << "handed out once";
}

TEST_F(PickUpsTest, OnlyTheHeroTouchesThem)
{
    auto& shield = Place("ShieldPickUps");
    Engine::SceneObject& other = world.AddObject("Enemy");
    other.SetPosition({6, 0, 0});
    // The enemy stands right on the pick-up for longer than the hero needs to collect one.
    other.AddComponent<Engine::CapsuleCollider>().SetLayer(Engine::Layer::Enemy);
    Pass(0.2);
    EXPECT_TRUE(shield.Object().IsActive());
}
