#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/core/IActivatable.h"
#include "game/core/IResetable.h"
#include "game/items/SlotType.h"
#include "game/items/WeaponSubType.h"
#include "game/items/bonuses/BonusContainer.h"
#include "game/items/data/EquipableType.h"
#include "game/items/data/SkinPart.h"

#include <map>
#include <memory>
#include <vector>

namespace Engine {
class Animator;
class AudioSource;
class Model;
} // namespace Engine

namespace Tovak {

class Equipable;
class EquipableData;
class EquipedEquipableSlot;
class EquipedSkillSlot;
class EquipedSkinSlot;
class EquipedWeaponSlot;
class Hero;
class HeroData;
class HeroEquippedSlot;
class IBonusManager;
class IBulletManager;
class InventorySlot;
class Item;
class ItemData;
class LiveWeaponRecord;
class Skill;
class SkillData;
class Skin;
class SkinData;
class Weapon;
class WeaponData;
enum class HandType;
struct DefaultWeapon;

// What an armed character owns, wears and fights with.
class Inventory : public Engine::Component, public IActivatable, public IResetable
{
public:
    using Slot = std::shared_ptr<InventorySlot>;
    using WeaponSlots = std::vector<std::shared_ptr<EquipedWeaponSlot>>;

    Inventory();
    ~Inventory() override;

    // These operations may be replaced by the inventories of players and of matches. They call each
    // other, so that a replacement counts everywhere.
    void Activate(bool active) override { isActive = active; } // whether it changes weapons and uses skills
    void OnStart() override;
    // Before anything else. A second time it begins anew, with empty slots.
    virtual void Init(bool equipDefaults);
    virtual void EquipAndActivateDefaults();

    // Copies are added to the entry of the same item when there is one. The entry is returned.
    virtual Slot AddWeapon(std::shared_ptr<Weapon> weapon, int count);
    virtual Slot AddWeapon(std::shared_ptr<WeaponData> weaponData, int count);
    virtual void RemoveWeapon(const WeaponData& weaponData); // an equipped one stays equipped
    virtual Slot AddEquipable(std::shared_ptr<Equipable> equipable, int count);
    virtual Slot AddEquipable(std::shared_ptr<EquipableData> equipableData, int count);
    virtual void RemoveEquipable(const EquipableData& equipableData);
    virtual Slot AddSkill(std::shared_ptr<Skill> skill, int count);
    virtual Slot AddSkill(std::shared_ptr<SkillData> skillData, int count);
    virtual Slot AddHero(std::shared_ptr<HeroData> characterData, int count, int level);
    virtual void UnequipHero(); // puts the default hero back
    virtual void OnAfterEquipHero();
    virtual void RemoveSkill(const SkillData& skillData);
    virtual Slot AddSkin(std::shared_ptr<Skin> skin, int count); // skins have no copies
    virtual Slot AddSkin(std::shared_ptr<SkinData> skinData, int count);
    virtual void RemoveSkin(const SkinData& skinData);

    // None of these makes the weapon's model: EquipedWeaponSlot::SpawnWeaponObject does.
    virtual std::shared_ptr<EquipedWeaponSlot> EquipWeaponToSlot(std::shared_ptr<Weapon> weapon); // or none
    virtual void EquipWeaponToSlot(std::shared_ptr<Weapon> weapon, int index);
    virtual void EquipWeaponToSlot(std::shared_ptr<WeaponData> weaponData, int level, int index);
    // Choosing the weapon in hand again puts it away if `setDefaultIfSame`.
    virtual bool SetActiveWeapon(std::shared_ptr<EquipedWeaponSlot> targetSlot, bool ignoreActiveState,
                                 bool setDefaultIfSame);
    virtual void SetupAnimator(const Weapon& weapon);
    virtual Slot AddItem(std::shared_ptr<ItemData> itemData, int amount); // rewards and purchases; or none
    virtual void EquipEquipable(std::shared_ptr<Equipable> equipable);
    virtual void UnequipEquipable(std::shared_ptr<Equipable> equipable);
    virtual void EquipSkill(std::shared_ptr<Skill> skill, int slotIndex); // -1: the first free one
    virtual void SetActiveSkillWeapon(uint16_t weaponGUID);
    virtual bool ActivateSkill(int index, bool ignoreCooldown);
    virtual bool CanUseSkill(int index) const;
    virtual void EquipSkillWeapon(std::shared_ptr<Weapon> weapon);
    virtual void UnequipSkillWeapon(const WeaponData& weaponData);
    virtual void EquipSkin(std::shared_ptr<Skin> skin); // nothing for one that doesn't fit the hero
    virtual void UnequipSkin(std::shared_ptr<Skin> skin);
    virtual void RefreshStatsValues() {}
    void _Reset() override;

    virtual void AddBulletsToAll(float percentage, bool useTotal);
    virtual void OnBulletsPicked(WeaponSubType subType, float percentage); // of a magazine
    virtual void AddBulletsFromMaxPerc(WeaponSubType subType, float percentage);
    virtual bool OnFinishAttack(); // true when it went back to the first slot
    virtual std::shared_ptr<IBulletManager> GetBulletManager(WeaponSubType subType) const; // or none
    virtual void InitBullets(const std::vector<WeaponSubType>& types);
    virtual void ResetBullets();
    virtual int GetScheduledSwapIndex() const { return scheduledWeaponSwapIndex; } // -1: none
    virtual void SetScheduledSwapIndex(int index) { scheduledWeaponSwapIndex = index; }
    virtual bool AttemptWeaponSwap();               // does what was scheduled
    virtual LiveWeaponRecord* ActiveWeapon() const; // or none
    virtual float GetRandom();                      // 0…1
    // Whether screens and loudspeakers may hear of what happens now: a match runs some ticks again.
    virtual bool IsToldNow() const { return true; }
    // Whether what its owner does now counts for the player's missions.
    virtual bool IsCountedNow() const { return true; }
    virtual void SetInventoryBonuses();
    virtual bool IsSkinSet(int& count) const;
    virtual bool IsSkinSet(const SkinData& skin, int& equippedPartsCount) const;
    void OnDestroyed() override;
    virtual bool ContainsSkin(uint16_t guid) const;
    virtual bool IsItemEquiped(const Item* item) const;
    virtual float GetCurrentWeaponRange() const;
    virtual float GetWeaponRange(const Weapon& weapon) const; // metres, bonuses included
    virtual void OnInventorySlotOccupiedChanged(InventorySlot& slot, Item* item, bool isOccupied);
    virtual void OnSlotItemModified() {}

    // The rest is the same for all.
    bool SetActiveWeapon(int slotIndex, bool ignoreActiveState, bool setDefaultIfSame);
    Slot AddCurrencySlot(std::shared_ptr<ItemData> currencyData, int amount);
    BonusContainer GetBonus() const;
    std::shared_ptr<Item> GetItem(const ItemData* itemData) const; // or none
    Engine::SceneObject* GetEquippedHat() const;                   // or none
    bool TryReload();
    void InitBarrelTransforms();
    Engine::SceneObject* GetHandTransform(const WeaponData& weaponData) const;
    Engine::SceneObject* GetHandTransform(HandType handType) const;
    Engine::SceneObject* GetBarrelTransform(WeaponSubType subType) const;

    bool IsActive() const { return isActive; }
    const std::vector<Slot>& InventorySlots() const { return inventorySlots; }   // all that is owned
    const WeaponSlots& EquipedWeaponSlots() const { return equipedWeaponSlots; } // the first is unarmed
    const std::map<EquipableType, std::shared_ptr<EquipedEquipableSlot>>& EquipedEquipableSlots() const
    {
        return equipedEquipableSlots;
    }
    const std::map<SkinPart, std::shared_ptr<EquipedSkinSlot>>& EquipedSkinSlots() const
    {
        return equipedSkinSlots;
    }
    const std::vector<std::shared_ptr<EquipedSkillSlot>>& EquipedSkillSlots() const
    {
        return equipedSkillSlots;
    }
    const WeaponSlots& EquipedSkillWeapons() const { return equipedSkillWeapons; }
    const std::shared_ptr<Tovak::HeroEquippedSlot>& HeroEquippedSlot() const { return heroEquippedSlot; }
    Engine::AudioSource* InventoryAudioSource() const { return inventoryAudioSource.Get(); }
    LiveWeaponRecord* EquipedWeaponRecord() const { return ActiveWeapon(); }
    LiveWeaponRecord* ActiveSkillWeaponRecord() const; // or none

    Engine::Event<Weapon&> OnWeaponEquiped; // it was taken in hand
    Engine::Event<int> OnActiveWeaponChanged;

    void Describe(Engine::Fields& fields) override;

protected:
    virtual void MakeEquipSlots();
    int StartMagCount() const; // in reserve

    std::vector<DefaultWeapon> defaultWeapons; // for the weapon slots, in their order
    std::shared_ptr<HeroData> defaultHero;     // or none
    bool manualInit = false;                   // its owner calls Init
    Engine::Ref<Engine::Model> costumeMeshRender;
    Engine::Ref<Engine::SceneObject> hatTransform;

    std::vector<Slot> inventorySlots;
    WeaponSlots equipedWeaponSlots, equipedSkillWeapons;
    std::map<EquipableType, std::shared_ptr<EquipedEquipableSlot>> equipedEquipableSlots;
    std::map<SkinPart, std::shared_ptr<EquipedSkinSlot>> equipedSkinSlots;
    std::vector<std::shared_ptr<EquipedSkillSlot>> equipedSkillSlots;
    std::shared_ptr<Tovak::HeroEquippedSlot> heroEquippedSlot;
    std::shared_ptr<EquipedWeaponSlot> activeWeaponSlot, activeSkillWeaponSlot;
    std::vector<std::shared_ptr<IBulletManager>> bulletManagers; // one for each sub-type

private:
    struct WeaponBarrelTransformData
    {
        WeaponSubType subType = WeaponSubType::UNARMED;
        Engine::Ref<Engine::SceneObject> barrelTransform;
        void Describe(Engine::Fields& fields);
    };

    Slot FindEntry(Tovak::SlotType type, uint16_t guid) const;
    Slot AddEntry(Slot entry);
    template <class Entry, class Kind> Slot AddCopies(std::shared_ptr<Kind> item, int count);
    void RemoveEntry(Tovak::SlotType type, uint16_t guid);
    void AddToWallet(const ItemData& itemData, int amount);
    bool IsWeaponSlotIndex(int index) const;         // says so when it isn't
    std::shared_ptr<Skill> SkillAt(int index) const; // or none
    EquipedEquipableSlot& EquipableSlotOf(EquipableType type);

    bool isActive = false;
    int scheduledWeaponSwapIndex = -1;
    Engine::Ref<Engine::SceneObject> rightHandTransform, leftHandTransform, weaponBarrelTransform;
    std::vector<WeaponBarrelTransformData> weaponBarrelTransformDatas;
    std::map<WeaponSubType, Engine::Ref<Engine::SceneObject>> barrelTransforms;
    Engine::Ref<Engine::AudioSource> inventoryAudioSource;
    Engine::Ref<Engine::Animator> animator;
    std::shared_ptr<Hero> defaultHeroItem;
};

} // namespace Tovak
