#pragma once

#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "game/campaign/hero/DazuController.h"
#include "game/campaign/hero/PlayerMovementController.h"
#include "game/combat/attack/PlayerAttackController.h"
#include "game/combat/targets/Attackable.h"
#include "game/core/badges/NotificationService.h"
#include "game/core/input/JoystickPackInputService.h"
#include "game/items/IItemsService.h"
#include "game/items/ResourcesService.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/progress/UpgradesService.h"
#include "tests/game/combat/CombatRun.h"
#include "tests/game/combat/QuietStage.h"

namespace Tovak {
class DazuFinishPoint;
}

namespace Tovak::Test {

// Stands still and remembers its blows.
struct Post : Attackable
{
    Post() : Attackable(EnemyTeam) {}
    std::vector<int> blows;
    void TakeDamage(int damage, Engine::Vec3, WeaponSubType, uint8_t, int, bool) override
    {
        blows.push_back(damage);
    }
    bool CanBeTargetted() const override { return true; }
    Engine::Vec3 IndicatorScale() const override { return Engine::Vec3(1); }
};

// The game's own hero on a floor, in the player's hands.
struct FightingHero : CombatRun
{
    FightingHero()
    {
        using Services = ServiceProvider;
        Services::AddOrReplaceService<IInputService>(std::make_shared<JoystickPackInputService>());
        Services::AddOrReplaceService<INotificationService>(std::make_shared<NotificationService>());
        Services::AddOrReplaceService<IResourcesService>(std::make_shared<ResourcesService>());
        Services::AddOrReplaceService<IUpgradesService>(
            std::make_shared<UpgradesService>(std::vector<std::shared_ptr<UpgradeData>>()));
        Services::AddOrReplaceService(Engine::Instantiate("ItemServices").Find<IItemsService>());
        auto& floor = world.AddObject("Floor").AddComponent<Engine::BoxCollider>();
        floor.SetBox({0, -0.5f, 0}, {60, 1, 60});
        floor.SetWalkable(true);
        Services::AddOrReplaceService<ITracker<DazuFinishPoint>>(
            std::make_shared<Tracker<DazuFinishPoint>>());
        AddQuietStage();
        master->hero = Engine::Instantiate("HeroDazu");
        world.Frame();
        Publish(OnMapStartEventArgs{1});
        Pass(0.1);
        Publish(OnMapStarPlayEventArgs{false});
        world.Frame();
    }
    ~FightingHero() { master->hero->Destroy(); }

    Engine::SceneObject& Hero() { return *master->hero; }
    PlayerAttackController& Attacks() { return *Hero().Find<PlayerAttackController>(); }
    int Step() { return Hero().FindInChildren<Engine::Animator>()->GetInt("Combo"); }
    void Tap(AttackInputArgs aim = {})
    {
        Service<IInputService>().OnAttackInput()(aim);
        world.Frame();
    }
    Post& Place(Engine::Vec3 position, Engine::Layer layer = Engine::Layer::Enemy)
    {
        Engine::SceneObject& object = world.AddObject("Post");
        object.SetPosition(position);
        auto& body = object.AddComponent<Engine::CapsuleCollider>();
        body.SetCapsule({0, 1.1f, 0}, 0.4f, 2.2f);
        body.SetLayer(layer);
        return object.AddComponent<Post>();
    }
};

} // namespace Tovak::Test
