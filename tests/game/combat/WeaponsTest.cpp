#include "engine/content/Template.h"
#include "engine/log/Log.h"
#include "engine/physics/Collider.h"
#include "game/combat/ISkillSpawnManager.h"
#include "game/combat/WeaponController.h"
#include "game/combat/projectiles/BulletsProvider.h"
#include "game/combat/projectiles/IBulletController.h"
#include "game/combat/targets/Attackable.h"
#include "game/combat/turret/Turret.h"
#include "game/core/events/CombatEvents.h"
#include "game/items/IItemsService.h"
#include "game/items/data/WeaponData.h"
#include "game/items/data/WeaponDataDatabase.h"
#include "game/items/owned/Weapon.h"
#include "game/items/skills/SpawnSkillData.h"
#include "tests/engine/TempFolder.h"
#include "tests/game/combat/CombatRun.h"
#include "tests/game/combat/QuietStage.h"

#include <gmock/gmock.h>

using namespace Tovak;
using namespace Tovak::Test;
using Engine::Content;
using Engine::SceneObject;
using Engine::Vec3;
using testing::ElementsAre;
using testing::FloatNear;
using testing::HasSubstr;

namespace {

// Stands there and counts.
struct Dummy : Attackable
{
    Dummy() : Attackable(EnemyTeam) {}
    void TakeDamage(int damage, Vec3, WeaponSubType, uint8_t, int, bool) override
    {
        damages.push_back(damage);
    }
    void OnEnabled() override { Service<ITracker<IAttackable>>().Register(this); }
    std::vector<int> damages;
};

struct WeaponsTest : testing::Test, CombatRun
{
    struct Reported
    {
        IAttackable* target;
        std::optional<Vec3> direction;
        float multiplier;
    };

    WeaponsTest()
    {
        shooter = world.AddObject("Shooter");
        shooter->AddComponent<Engine::CapsuleCollider>().SetLayer(
            Engine::Layer::Enemy); // never hit by its own
    }

    Dummy& Stand(Vec3 position, float radius = 0.5f)
    {
        SceneObject& object = world.AddObject("Dummy");
        object.SetPosition(position);
        auto& body = object.AddComponent<Engine::CapsuleCollider>();
        body.SetCapsule({0, 1.5f, 0}, radius, 3);
        body.SetLayer(Engine::Layer::Enemy);
        return object.AddComponent<Dummy>();
    }
    void Wall(Vec3 position)
    {
        SceneObject& object = world.AddObject("Wall");
        object.SetPosition(position);
        object.AddComponent<Engine::BoxCollider>().SetBox({0, 2, 0}, {6, 4, 0.3f});
    }
    WeaponController& Hold(const std::shared_ptr<WeaponData>& data)
    {
        SceneObject& hand = shooter->AddChild("Hand");
        hand.SetLocalPosition({0.3f, 1.2f, 0.5f});
        WeaponController& controller = *data->InstatiateWeapon(&hand);
        controller.Init(1, *shooter, &hand, std::make_shared<Weapon>(data, 0),
                        [this] { return world.GetRandom().Unit(); });
        return controller;
    }
    void Attack(WeaponController& controller, Vec3 direction = Engine::Forward, float bonusRange = 0)
    {
        controller.UpdateWeaponRange(bonusRange);
        controller.CacheDirections(direction, false);
        controller.OnAttackHit(OnHit(), false, nullptr);
    }
    WeaponController::OnHit OnHit()
    {
        return [this](IAttackable& target, std::optional<Vec3> direction, float multiplier) {
            reported.push_back({&target, direction, multiplier});
        };
    }
    BulletsProvider& ProviderOf(const char* bullet, float range,
                                WeaponSubType subType = WeaponSubType::PISTOL)
    {
        auto& provider = shooter->AddComponent<BulletsProvider>();
        provider.Init(Content::Get<Engine::Template>(bullet), subType, range, *shooter, {},
                      [] { return Vec3(0, 1.2f, 0.6f); });
        return provider;
    }
    size_t Bullets() const { return world.FindAll<IBulletController>(true).size(); }

    Engine::Ref<SceneObject> shooter;
    std::vector<Reported> reported;
};

} // namespace

TEST_F(WeaponsTest, EveryWeaponOfTheCatalogueDoesWhatItSays)
{
    Dummy& near = Stand({0, 0, 3.5f}, 1);
    int weapons = 0;
    for (const auto& data : Content::All<WeaponData>()) {
        if (data->guid >= 910 && data->guid < 1000) // what enemies and bosses fight with
            continue;
        SCOPED_TRACE(data->Name());
        WeaponController& controller = Hold(data);
        EXPECT_NE(controller.Object().FindChild("barrel_end"), nullptr);
        ++weapons;
        if (data->weaponType != WeaponType::RANGED)
            continue;
        const bool isThrown = data->SubType == WeaponSubType::THROWABLE;
        near.Object().SetPosition({0, 0, isThrown ? data->range : 3.5f});
        reported.clear();
        Attack(controller);
        Pass(3);
        EXPECT_GE(reported.size(), isThrown ? 1u : static_cast<size_t>((data->projectilesPerAttack + 1) / 2));
        for (const Reported& hit : reported)
            EXPECT_EQ(hit.target, &near);
        controller.Object().Destroy();
    }
    EXPECT_GE(weapons, 34);
    world.Frame();
    EXPECT_EQ(Bullets(), 0u); // they went with their weapons
}

TEST_F(WeaponsTest, BulletsReachFurtherButWeaker)
{
    BulletsProvider& provider = ProviderOf("PopgunBullet", 10); // a pistol's: a fifth further, at 0.6
    const auto shootAt = [&](float distance) {
        Dummy& target = Stand({0, 0, distance + 0.5f});
        reported.clear();
        provider.FireBullet(Engine::Forward, 0.5f, OnHit(), 0, {});
        Pass(1.5);
        target.Object().Destroy();
        return reported.empty() ? 0 : reported.front().multiplier;
    };
    EXPECT_EQ(shootAt(14), 1);
    EXPECT_FLOAT_EQ(shootAt(17), 0.6f);
    EXPECT_EQ(shootAt(20), 0);
}

TEST_F(WeaponsTest, BulletsStopAtWallsAndAtTheDead)
{
    Dummy& target = Stand({0, 0, 6});
    BulletsProvider& provider = ProviderOf("PopgunBullet", 10);
    const auto shoot = [&] {
        reported.clear();
        provider.FireBullet(Engine::Forward, 0, OnHit(), 0, {});
        Pass(1.5);
        return reported.size();
    };
    EXPECT_EQ(shoot(), 1u);
    EXPECT_EQ(reported.front().direction, Engine::Forward);
    Dummy& fallen = Stand({0, 0, 4});
    fallen.SetIsDead(true);
    EXPECT_EQ(shoot(), 0u);
    fallen.Object().Destroy();
    EXPECT_EQ(shoot(), 1u);
    Wall({0, 0, 3});
    EXPECT_EQ(shoot(), 0u);
    // Inside a target from the start on.
    target.Object().SetPosition({0, 0, 0.7f});
    EXPECT_EQ(shoot(), 1u);
}

TEST_F(WeaponsTest, BurstsLeaveInTime)
{
    BulletsProvider& provider = ProviderOf("PopgunBullet", 10);
    std::vector<std::pair<int, int>> left; // frame, number
    int frame = 0;
    const auto fire = [&](float delay) {
        left.clear();
        provider.FireBullets({3, Engine::Forward}, 0, {}, 3, delay,
                             [&](int index, Vec3) { left.emplace_back(frame, index); });
        for (frame = 0; frame < 20; ++frame)
            world.Frame();
    };
    fire(0);
    EXPECT_THAT(left, ElementsAre(std::pair(0, 0), std::pair(0, 1), std::pair(0, 2)));
    fire(0.1f);
    EXPECT_THAT(left, ElementsAre(std::pair(0, 0), std::pair(6, 1), std::pair(12, 2)));
    provider.FireBullets({3, Engine::Forward}, 0, OnHit(), 3, 0.1f, {});
    Stand({0, 0, 2});
    world.Frame();
    provider.SetEnabled(false);
    provider.SetEnabled(true);
    Pass(1);
    EXPECT_EQ(reported.size(), 1u);
}

TEST_F(WeaponsTest, AThousandBulletsASecondAreTheSameOnes)
{
    BulletsProvider& provider = ProviderOf("PopgunBullet", 10);
    size_t most = 0;
    for (int frame = 0; frame < 360; ++frame) {
        for (int i = 0; i < 17; ++i)
            provider.FireBullet(Engine::FromEuler({0, static_cast<float>(i * 21), 0}) * Engine::Forward, 0,
                                {}, i, {});
        world.Frame();
        if (frame == 120)
            most = Bullets();
    }
    EXPECT_EQ(Bullets(), most);
    EXPECT_LT(most, 800u);
}

TEST_F(WeaponsTest, RocketsExplodeWhereTheyEnd)
{
    BulletsProvider& provider = ProviderOf("Rocket", 8, WeaponSubType::ROCKET);
    Dummy& beside = Stand({2.2f, 0, 9.5f});
    provider.FireBullet(Engine::Forward, 0, OnHit(), 0, {});
    Pass(2);
    ASSERT_EQ(reported.size(), 1u);
    EXPECT_EQ(reported.front().target, &beside);

    Wall({0, 0, 5});
    Stand({-1, 0, 3.5f});
    Stand({1, 0, 3.5f});
    reported.clear();
    provider.FireBullet(Engine::Forward, 0, OnHit(), 0, {});
    Pass(2);
    EXPECT_EQ(reported.size(), 2u);
    for (const Reported& hit : reported)
        EXPECT_EQ(hit.multiplier, 1);
}

TEST_F(WeaponsTest, AGrenadeThatHasNowhereToRollExplodesWhereItLands)
{
    const TempFolder folder;
    std::filesystem::copy(SourceFolder() + "/content", folder.Path(),
                          std::filesystem::copy_options::recursive);
    folder.Write("templates/Stone.json", R"({"components": [{"type": "GrenadeController", "hasTimer": true,
        "maxRollDistance": 0, "grenadeTime": 0.5, "explosionRange": 1,
        "flyHorizontalMovementCurve": {"keys": [[0, 1], [1, 1]]}}]})");
    Content::Load(folder.Path());
    AddRules();
    const Dummy& target = Stand({0, 0, 5.6f});
    Stand({0, 0, 8});
    ProviderOf("Stone", 5, WeaponSubType::THROWABLE).FireBullet(Engine::Forward, 0, OnHit(), 0, {});
    Pass(0.9); // half a second on its way, half a second there
    EXPECT_TRUE(reported.empty());
    Pass(0.2);
    ASSERT_EQ(reported.size(), 1u);
    EXPECT_EQ(reported.front().target, &target);
}

TEST_F(WeaponsTest, TurretsShootWhomTheySeeAndLeaveInTime)
{
    auto& owner = Stand({0, 0, -20});
    owner.SetTeam(0);
    owner.Object().AddComponent(*Engine::ComponentType::Find("SkillSpawnManager"));
    auto& summons = *owner.Find<ISkillSpawnManager>();
    const auto skill = Content::Get<SpawnSkillData>("TinyFriend");
    summons.AddSpawnObject(skill, 0, 0);
    const auto place = [&]() -> IAttackable& {
        summons.Spawn(skill->SpawnSkillGUID, {0, skill->SpawnYOffset, 0}, Engine::NoRotation);
        Pass(1);
        return *Service<ITracker<Turret>>().GetAll().back()->Find<IAttackable>();
    };
    const auto count = [] { return Service<ITracker<Turret>>().GetAll().size(); };
    const auto hurt = [](IAttackable& turret, uint8_t team, bool isBoss) {
        turret.TakeDamage(1000, Engine::Forward, WeaponSubType::UNARMED, team, -1, isBoss);
    };

    Dummy& hidden = Stand({0, 0, 4});
    Dummy& seen = Stand({6, 0, 0});
    Wall({0, 0, 2});
    IAttackable& turret = place();
    Pass(3);
    EXPECT_TRUE(hidden.damages.empty());
    EXPECT_GE(seen.damages.size(), 3u);

    for (const uint8_t team : {0, 1, 1}) // its own side does no harm
        hurt(turret, team, false);
    EXPECT_FALSE(turret.IsDead());
    hurt(turret, 1, false);
    EXPECT_TRUE(turret.IsDead());
    Pass(2);
    EXPECT_EQ(count(), 0u);
    EXPECT_EQ(&place(), &turret); // the same one again
    hurt(turret, 1, true);
    EXPECT_TRUE(turret.IsDead());
    Pass(2);

    place();
    Publish(OnSubMapWinConditionReached());
    Pass(2);
    EXPECT_EQ(count(), 0u);
    place();
    Pass(skill->Duration + 1);
    EXPECT_EQ(count(), 0u);
    place();
    summons._Reset();
    EXPECT_EQ(count(), 0u);

    const std::shared_ptr<SpawnSkillData> other = CopyOf(*skill); // of the other slot
    other->SpawnSkillGUID = 77;
    summons.AddSpawnObject(other, 0, 0);
    place();
    summons.RemoveSpawnObject(skill->SpawnSkillGUID);
    EXPECT_EQ(count(), 0u);
    summons.Spawn(77, {0, skill->SpawnYOffset, 0}, Engine::NoRotation);
    EXPECT_EQ(count(), 1u);
    summons._Reset();
    owner.OnDeath()(Engine::Forward); // nobody is left to hear it
}

TEST_F(WeaponsTest, FaultyProjectilesDoNotLoad)
{
    const TempFolder folder;
    folder.Write("templates/Blind.json", R"({"components": [{"type": "BulletController"}]})");
    folder.Write("templates/Fast.json", R"({"components": [{"type": "BulletController", "speed": 60,
        "raycastOffsets": [[0, 0, 0]]}]})");
    folder.Write("templates/Still.json", R"({"components": [{"type": "GrenadeController",
        "flyHorizontalMovementCurve": {"keys": [[0, 1], [0.5, 0]]}}]})");
    Content::Load(folder.Path());
    const auto faultOf = [](const char* name) -> std::string {
        try {
            Engine::Instantiate(name);
        } catch (const Engine::ContentError& error) {
            return error.what();
        }
        return "none";
    };
    EXPECT_THAT(faultOf("Blind"), HasSubstr(".raycastOffsets"));
    EXPECT_THAT(faultOf("Fast"), HasSubstr(".raycastRange"));
    EXPECT_THAT(faultOf("Still"), HasSubstr(".flyHorizontalMovementCurve"));
}
