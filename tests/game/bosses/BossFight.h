#pragma once

#include "engine/physics/Collider.h"
#include "game/bosses/common/BossAttackController.h"
#include "game/bosses/common/BossAttackable.h"
#include "game/bosses/common/BossController.h"
#include "game/campaign/maps/MapRoot.h"
#include "game/campaign/maps/SubMapInfo.h"
#include "game/combat/targets/DazuAttackable.h"
#include "game/items/inventory/Inventory.h"
#include "tests/game/combat/CombatRun.h"

namespace Tovak::Test {

// Watches what a boss does to him, and can't be killed by it.
struct Bystander : DazuAttackable
{
    std::vector<int> blows;
    void TakeDamage(int damage, Engine::Vec3, WeaponSubType, uint8_t, int, bool) override
    {
        blows.push_back(damage);
    }
};

struct ArenaMaps : FakeMapsManagerService
{
    MapRoot* arena = nullptr;
    MapRoot& GetCurrentMapRoot() const override { return *arena; }
};

// A boss of the game, a hero who stands still, and an arena of 40 by 40 metres around the origin.
struct BossFight : CombatRun
{
    explicit BossFight(const char* boss, Engine::Vec3 heroPosition = {0, 0, 15})
    {
        ServiceProvider::AddOrReplaceService<ITracker<MapRoot>>(std::make_shared<Tracker<MapRoot>>());
        auto arenaMaps = std::make_shared<ArenaMaps>();
        maps = arenaMaps;
        ServiceProvider::AddOrReplaceService<IMapsManagerService>(maps);
        auto& floor = world.AddObject("Floor").AddComponent<Engine::BoxCollider>();
        floor.SetBox({0, -0.5f, 0}, {44, 1, 44});
        floor.SetWalkable(true);
        for (const Engine::Vec3 side : {Engine::Right, -Engine::Right, Engine::Forward, -Engine::Forward})
            world.AddObject("Wall").AddComponent<Engine::BoxCollider>().SetBox(
                side * 21.0f + Engine::Vec3(0, 2, 0),
                side.x != 0 ? Engine::Vec3(2, 6, 44) : Engine::Vec3(44, 6, 2));
        Engine::SceneObject& arena = world.AddObject("Arena");
        const Engine::SceneObject& ground =
            Engine::Instantiate("PlainArena", &arena, [](Engine::SceneObject& made) {
                for (const char* other : {"Spawners", "Boss"})
                    made.FindChild(other)->SetActive(false);
            });
        for (const auto& [corner, x, z] :
             {std::tuple("SW", -20, -20), {"SE", 20, -20}, {"NE", 20, 20}, {"NW", -20, 20}})
            ground.FindChild(std::string("Corners/") + corner)->SetPosition({x, 0, z});
        arenaMaps->arena = &arena.AddComponent<MapRoot>();

        Engine::SceneObject& object = world.AddObject("Hero", false);
        object.SetPosition(heroPosition);
        object.AddComponent<BonusManager>();
        auto& body = object.AddComponent<Engine::CapsuleCollider>();
        body.SetCapsule({0, 1.5f, 0}, 0.5f, 3);
        body.SetLayer(Engine::Layer::Hero);
        hero = object.AddComponent<Bystander>();
        object.SetActive(true);
        this->boss = Engine::Instantiate(boss).Find<BossController>();
        this->boss->OnSpawn();
        Pass(0.2);
    }

    void Play() { Publish(OnMapStarPlayEventArgs{true}); }
    BossAttackController& Attacks() { return *boss->Find<BossAttackController>(); }
    BossAttackable& Health() { return *boss->Find<BossAttackable>(); }
    void Attack(AttackType type)
    {
        Attacks().Attack(
            hero.Get(), [this] { ++completed; }, type);
    }
    float Way() { return Engine::Length(boss->GetTransform().Position()); } // from the middle

    Engine::Ref<Bystander> hero;
    Engine::Ref<BossController> boss;
    int completed = 0;
};

} // namespace Tovak::Test
