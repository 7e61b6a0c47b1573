/*
 * Provides a running partial game with an armed hero, for tests of items, skills and bonuses.
 * ArmouryContent writes the catalogue and the templates into a temporary folder, PartialGame
 * starts from that folder, and ArmedHero creates the hero and gives short ways to its parts.
 * Weapon models and the skill side of the fighter are replaced by components that record calls, so
 * a test can read afterwards what the inventory asked of them.
 */
#pragma once

#include "game/combat/Effect.h"
#include "game/combat/IAttackSkillManager.h"
#include "game/combat/IEffectsManager.h"
#include "game/combat/ISkillSpawnManager.h"
#include "game/combat/WeaponController.h"
#include "game/core/input/PlayerInputManager.h"
#include "game/items/bonuses/BonusManager.h"
#include "game/items/inventory/PlayerInventory.h"
#include "tests/engine/TempFolder.h"
#include "tests/game/PartialGame.h"
#include "tests/game/items/Armoury.h"

namespace Tovak::Test {

// A weapon's model that remembers what it was told.
struct RecordedWeapon : WeaponController
{
    // Stays -1 until Init is called, which tells a model that was never set up from one at index
    // 0.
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
    // Needs a child named "Head" on the same object, as the hero template has; the result is
    // dereferenced unchecked.
    Engine::SceneObject& SkillParticlesTransform() const override { return *Object().FindChild("Head"); }
    void StopAllEffects() override {}
    bool IsPerformingSkill() const override { return false; }
    // Reports success for whatever is asked, so callers go on as if the skill had been performed.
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

// Adds nothing to Effect; it gives the catalogue's "Rage" a type that can be created.
struct TestEffect : Effect
{
};

// These register themselves before main in programs that include this header. The names must match
// the "type" entries in the JSON, or the templates and assets cannot name them.
inline const Engine::RegisterComponent<RecordedWeapon> recordedWeapon("RecordedWeapon");
inline const Engine::RegisterComponent<RecordedSkills> recordedSkills("RecordedSkills");
inline const Engine::RegisterAsset<TestEffect> testEffect("TestEffect");

// The small catalogue as the game's content.
struct ArmouryContent
{
    ArmouryContent()
    {
        folder.Write("assets/items.json", ArmouryAssets);
        folder.Write("templates/ItemServices.json", ArmouryItems);
        folder.Write("templates/Hero.json", ArmouryHero);
        // "Gun", "Hat" and "Sparks" are the names that the catalogue's model and particle
        // references use.
        folder.Write("templates/Gun.json", R"({"components": [{"type": "RecordedWeapon"}]})");
        folder.Write("templates/Hat.json", "{}");
        folder.Write("templates/Sparks.json", R"({"components": [{"type": "Particles"}]})");
    }
    TempFolder folder;
};

// A game whose hero has the belongings of a real one.
struct ArmedHero : ArmouryContent, PartialGame
{
    // ArmouryContent must stay the first base: bases are built in that order, so the files are
    // written before PartialGame gets the path. They go in reverse, so the folder outlasts the
    // game.
    ArmedHero() : PartialGame(folder.Path())
    {
        hero = Engine::Instantiate("Hero");
        // Lets a moment of game time pass before the test touches the hero.
        Advance(0.02);
    }
    // Runs before the bases are torn down, so the hero goes while its game still stands.
    ~ArmedHero() { hero->Destroy(); }

    PlayerInventory& Inventory() { return *hero->Find<PlayerInventory>(); }
    IBonusManager& Bonuses() { return *hero->Find<IBonusManager>(); }
    RecordedSkills& Skills() { return *hero->Find<RecordedSkills>(); }
    template <class Data = ItemData> std::shared_ptr<Data> Find(std::string_view name)
    {
        return Engine::Content::Get<Data>(name);
    }
    // The item is looked up by its name in the catalogue, not by its guid.
    std::shared_ptr<InventorySlot> Give(std::string_view name, int amount = 1)
    {
        return Inventory().AddItem(Find(name), amount);
    }

    Engine::Ref<Engine::SceneObject> hero;
};

} // namespace Tovak::Test
