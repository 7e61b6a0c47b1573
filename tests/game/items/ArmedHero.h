#pragma once

#include "engine/content/Content.h"
#include "engine/scene/World.h"
#include "game/combat/Effect.h"
#include "game/combat/IAttackSkillManager.h"
#include "game/combat/IEffectsManager.h"
#include "game/combat/ISkillSpawnManager.h"
#include "game/combat/WeaponController.h"
#include "game/core/EventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/core/badges/NotificationService.h"
#include "game/core/input/JoystickPackInputService.h"
#include "game/core/input/PlayerInputManager.h"
#include "game/core/wallet/ResourcesService.h"
#include "game/items/IItemsService.h"
#include "game/items/bonuses/BonusManager.h"
#include "game/items/data/ItemData.h"
#include "game/items/inventory/PlayerInventory.h"
#include "game/liveops/StatsService.h"
#include "tests/engine/TempFolder.h"
#include "tests/game/core/FakeMapsManagerService.h"
#include "tests/game/core/FakeSaveService.h"
#include "tests/game/core/FakeTutorialService.h"
#include "tests/game/items/Armoury.h"

namespace Tovak::Test {

// A weapon's model that remembers what it was told.
struct RecordedWeapon : WeaponController
{
    int index = -1;
    std::shared_ptr<Weapon> weapon;
    bool isHeavy = false;
    void Init(int weaponIndex, Engine::SceneObject&, Engine::SceneObject*, std::shared_ptr<Weapon>,
              std::function<float()>) override
    {
        index = weaponIndex;
    }
    void OnAttackHit(OnHit, bool, Engine::SceneObject*) override {}
    void OnAttackFinished() override {}
    void SetWeapon(std::shared_ptr<Weapon> newWeapon) override { weapon = newWeapon; }
    void CacheDirections(Engine::Vec3, bool heavy) override { isHeavy = heavy; }
};

// What skills ask of a fighter.
struct RecordedSkills : Engine::Component, IEffectsManager, IAttackSkillManager, ISkillSpawnManager
{
    std::vector<EffectData> effects;
    std::vector<uint16_t> thrown;
    std::vector<Engine::Vec3> summoned;
    void AddEffect(std::shared_ptr<Effect>, float, float) override {}
    void AddEffect(const EffectData& effect) override { effects.push_back(effect); }
    Engine::SceneObject& SkillParticlesTransform() const override { return *Object().FindChild("Head"); }
    void StopAllEffects() override {}
    bool IsPerformingSkill() const override { return false; }
    bool PerformWeaponSkill(uint16_t guid) override
    {
        thrown.push_back(guid);
        return true;
    }
    void AddSpawnObject(std::shared_ptr<SpawnSkillData>, int, uint8_t) override {}
    void RemoveSpawnObject(uint8_t) override {}
    void Spawn(uint8_t, Engine::Vec3 position, Engine::Quat) override { summoned.push_back(position); }
    void Dispose() override {}
    void _Reset() override {}
};

struct TestEffect : Effect
{
};

inline const Engine::RegisterComponent<RecordedWeapon> recordedWeapon("RecordedWeapon");
inline const Engine::RegisterComponent<RecordedSkills> recordedSkills("RecordedSkills");
inline const Engine::RegisterAsset<TestEffect> testEffect("TestEffect");

// One run of the game, as far as a hero with his belongings needs it.
struct ArmedHero
{
    ArmedHero()
    {
        folder.Write("assets/items.json", ArmouryAssets);
        folder.Write("templates/Items.json", ArmouryItems);
        folder.Write("templates/Hero.json", ArmouryHero);
        folder.Write("templates/Gun.json", R"({"components": [{"type": "RecordedWeapon"}]})");
        folder.Write("templates/Hat.json", "{}");
        folder.Write("templates/Sparks.json", R"({"components": [{"type": "Particles"}]})");
        Engine::Content::Load(folder.Path());
        world.AddScene("Main");
        ServiceProvider::AddOrReplaceService<IEventAggregator>(std::make_shared<EventAggregator>());
        ServiceProvider::AddOrReplaceService<IInputService>(std::make_shared<JoystickPackInputService>());
        ServiceProvider::AddOrReplaceService<ISaveService>(std::make_shared<FakeSaveService>());
        ServiceProvider::AddOrReplaceService<ITutorialService>(std::make_shared<FakeTutorialService>());
        ServiceProvider::AddOrReplaceService<IMapsManagerService>(maps);
        ServiceProvider::AddOrReplaceService<INotificationService>(std::make_shared<NotificationService>());
        ServiceProvider::AddOrReplaceService<IStatsService>(std::make_shared<StatsService>());
        ServiceProvider::AddOrReplaceService<IResourcesService>(std::make_shared<ResourcesService>());
        ServiceProvider::AddOrReplaceService(Engine::Instantiate("Items").Find<IItemsService>());
        hero = Engine::Instantiate("Hero");
        world.Frame();
    }
    ~ArmedHero() { hero->Destroy(); }

    PlayerInventory& Inventory() { return *hero->Find<PlayerInventory>(); }
    IBonusManager& Bonuses() { return *hero->Find<IBonusManager>(); }
    RecordedSkills& Skills() { return *hero->Find<RecordedSkills>(); }
    template <class Service> Service& Get() { return ServiceProvider::GetService<Service>(); }
    template <class Event> void Publish(Event event) { Get<IEventAggregator>().Invoke(nullptr, event); }
    template <class Data = ItemData> std::shared_ptr<Data> Find(std::string_view name)
    {
        return Engine::Content::Get<Data>(name);
    }
    std::shared_ptr<InventorySlot> Give(std::string_view name, int amount = 1)
    {
        return Inventory().AddItem(Find(name), amount);
    }
    void Pass(double seconds)
    {
        for (int frames = static_cast<int>(std::lround(seconds * 60)); frames > 0; --frames)
            world.Frame();
    }

    TempFolder folder;
    Engine::World world;
    std::shared_ptr<FakeMapsManagerService> maps = std::make_shared<FakeMapsManagerService>();
    Engine::Ref<Engine::SceneObject> hero;
};

} // namespace Tovak::Test
