#include "engine/visual/GroundMarker.h"
#include "game/bosses/gangster/GangsterBossMovementController.h"
#include "game/combat/WeaponController.h"
#include "game/items/weapons/LiveWeaponRecord.h"
#include "tests/game/bosses/BossFight.h"

#include <gmock/gmock.h>

using namespace Tovak;
using namespace Tovak::Test;
using Engine::Vec3;
using testing::AllOf;
using testing::Each;
using testing::ElementsAre;
using testing::Ge;
using testing::IsEmpty;
using testing::Le;
using testing::SizeIs;

namespace {

struct GangsterTest : testing::Test, BossFight
{
    GangsterTest() : BossFight("GangsterBoss") {}

    std::vector<Vec3> Signs()
    {
        std::vector<Vec3> shown;
        for (const auto* marker : world.FindAll<Engine::GroundMarker>())
            if (marker->kind != Engine::MarkerKind::Shade)
                shown.push_back(marker->GetTransform().Position());
        return shown;
    }
    Vec3 Place() { return boss->GetTransform().Position(); }
    void Drive(Vec3 point, std::function<void()> OnReach = {})
    {
        boss->Find<GangsterBossMovementController>()->GoToPoint(point, std::move(OnReach));
    }
};

} // namespace

TEST_F(GangsterTest, HeBeginsWithAPlainSalvo)
{
    EXPECT_THAT(Attacks().GetAvailableAttacks(hero.Get()),
                ElementsAre(AttackType::NORMAL, AttackType::HEAVY, AttackType::DASH));
    Play();
    Pass(0.1);
    EXPECT_THAT(Attacks().GetAvailableAttacks(hero.Get()), ElementsAre(AttackType::NORMAL));
    hero->GetTransform().SetPosition(Place() + Engine::Forward * 3.0f);
    Pass(11);
    EXPECT_THAT(Attacks().GetAvailableAttacks(hero.Get()), testing::Contains(AttackType::HEAVY));
}

TEST_F(GangsterTest, RocketsComeDownWhereTheSignsWere)
{
    for (const auto& [type, rockets] : {std::pair(AttackType::NORMAL, 4u), {AttackType::HEAVY, 8u}}) {
        hero->blows.clear();
        Attack(type);
        Pass(0.1);
        EXPECT_THAT(Signs(), SizeIs(rockets));
        EXPECT_THAT(hero->blows, IsEmpty());
        Pass(6);
        EXPECT_THAT(hero->blows.size(), AllOf(Ge(1u), Le(rockets)));
        EXPECT_THAT(Signs(), IsEmpty());

        hero->blows.clear();
        Attack(type);
        Pass(0.1);
        const Vec3 before = hero->GetTransform().Position();
        hero->GetTransform().SetPosition({-18, 0, -18});
        Pass(6);
        EXPECT_THAT(hero->blows, IsEmpty());
        hero->GetTransform().SetPosition(before);
    }
    EXPECT_EQ(completed, 4);
}

TEST_F(GangsterTest, WhatHeOnlyAnnouncedIsCalledOffByHisEnd)
{
    Attack(AttackType::HEAVY);
    Pass(0.1);
    EXPECT_THAT(Signs(), SizeIs(8));
    Health().TakeDamage(100000, Engine::Forward, WeaponSubType::PISTOL, 0);
    Pass(0.1);
    EXPECT_THAT(Signs(), IsEmpty());
}

TEST_F(GangsterTest, HeAimsNoNearerThanFiveMetresFromHisLauncher)
{
    hero->GetTransform().SetPosition({0, 0, 2.5f});
    Attack(AttackType::NORMAL);
    Pass(0.1);
    const auto* launcher = boss->Find<Inventory>()->EquipedWeaponRecord()->WeaponController();
    const Vec3 barrel = launcher->GetTransform().Position();
    std::vector<float> distances;
    for (const Vec3 sign : Signs())
        distances.push_back(Engine::Distance({sign.x, 0, sign.z}, {barrel.x, 0, barrel.z}));
    EXPECT_THAT(distances, Each(Ge(4.8f)));
    EXPECT_NEAR(*std::min_element(distances.begin(), distances.end()), 5, 0.3f);
}

TEST_F(GangsterTest, HisDashHitsOnceAndStandsStillWithTime)
{
    hero->GetTransform().SetPosition({3, 0, 10});
    Attack(AttackType::DASH);
    Pass(1.4);
    const Vec3 midway = Place();
    EXPECT_GT(Way(), 0.5f);
    world.GetTime().SetScale(0);
    for (int i = 0; i < 60; ++i)
        world.Frame();
    EXPECT_EQ(Place(), midway);
    world.GetTime().SetScale(1);
    Pass(3);
    EXPECT_THAT(hero->blows, SizeIs(1));
    EXPECT_LT(Way(), 9);
    EXPECT_EQ(completed, 1);

    // Past somebody who stepped aside: out of the arena's middle.
    hero->blows.clear();
    boss->GetTransform().SetPosition({0, 0, -9});
    hero->GetTransform().SetPosition({2, 0, 10});
    Attack(AttackType::DASH);
    Pass(0.9);
    hero->GetTransform().SetPosition({14, 0, 0});
    Pass(4);
    EXPECT_THAT(hero->blows, IsEmpty());
    EXPECT_NEAR(Place().z, 10, 0.6f);
}

TEST_F(GangsterTest, HisBumperHurtsAgainAndAgainWhileHeDrives)
{
    // The hero is carried along in front of the truck.
    boss->GetTransform().SetPosition({0, 0, -15});
    bool arrived = false;
    hero->GetTransform().SetPosition({15, 0, 0});
    Drive({0, 0, 18}, [&arrived] { arrived = true; });
    Pass(1.5);
    for (int frame = 0; frame < 96; ++frame) {
        hero->GetTransform().SetPosition(Place() + Engine::Forward * 2.5f);
        world.Frame();
    }
    EXPECT_THAT(hero->blows, SizeIs(4));
    hero->GetTransform().SetPosition({15, 0, 0});
    Pass(5);
    EXPECT_TRUE(arrived);
    EXPECT_NEAR(Place().z, 18, 0.3f);
    hero->GetTransform().SetPosition(Place() + Engine::Forward * 2.5f);
    Pass(1);
    EXPECT_THAT(hero->blows, SizeIs(4)); // a truck that stands hurts nobody
}

TEST_F(GangsterTest, HeFightsOnByHimselfAndStopsAfterHisWin)
{
    Play();
    Pass(60);
    EXPECT_GE(hero->blows.size(), 5u);
    Publish(OnDazuDeathEventArgs());
    Pass(3); // rockets that are under way
    hero->blows.clear();
    const Vec3 place = Place();
    Pass(10);
    EXPECT_THAT(hero->blows, IsEmpty());
    EXPECT_EQ(Place(), place);
}
