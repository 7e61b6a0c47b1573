#pragma once

#include "engine/scene/Component.h"
#include "game/core/IActivatable.h"
#include "game/core/IResetable.h"
#include "game/items/WeaponSubType.h"
#include "game/items/bonuses/BonusContainer.h"

#include <memory>
#include <vector>

namespace Tovak {

class Equipable;
class EquipableData;
class EquipedWeaponSlot;
class HeroData;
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

// What an armed character owns, wears and fights with.
class Inventory : public Engine::Component, public IActivatable, public IResetable
{
public:
    // These operations may be replaced by the inventories of players and of matches. They call each
    // other, so that a replacement counts everywhere.
    void Activate(bool active) override { isActive = active; }
    void OnStart() override;
    virtual void Init(bool equipDefaults);
    virtual void EquipAndActivateDefaults();

    // Copies are added to the entry of the same item when there is one. The entry is returned.
    using Slot = std::shared_ptr<InventorySlot>;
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
    virtual Slot AddSkin(std::shared_ptr<Skin> skin, int count);
    virtual Slot AddSkin(std::shared_ptr<SkinData> skinData, int count);
    virtual void RemoveSkin(const SkinData& skinData);

    virtual std::shared_ptr<EquipedWeaponSlot> EquipWeaponToSlot(std::shared_ptr<Weapon> weapon); // or none
    virtual void EquipWeaponToSlot(std::shared_ptr<Weapon> weapon, int index);
    virtual void EquipWeaponToSlot(std::shared_ptr<WeaponData> weaponData, int level, int index);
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
    virtual void EquipSkin(std::shared_ptr<Skin> skin);
    virtual void UnequipSkin(std::shared_ptr<Skin> skin);
    virtual void RefreshStatsValues() {}
    void _Reset() override;

    virtual void AddBulletsToAll(float percentage, bool useTotal);
    virtual void OnBulletsPicked(WeaponSubType subType, float percentage);
    virtual void AddBulletsFromMaxPerc(WeaponSubType subType, float percentage);
    virtual bool OnFinishAttack(); // true when it went back to the first slot
    virtual std::shared_ptr<IBulletManager> GetBulletManager(WeaponSubType subType) const;
    virtual void InitBullets(const std::vector<WeaponSubType>& types);
    virtual void ResetBullets();
    virtual int GetScheduledSwapIndex() const { return scheduledWeaponSwapIndex; } // -1: none
    virtual void SetScheduledSwapIndex(int index) { scheduledWeaponSwapIndex = index; }
    virtual bool AttemptWeaponSwap();
    virtual LiveWeaponRecord* ActiveWeapon() const; // or none
    virtual float GetRandom();                      // 0…1
    virtual void SetInventoryBonuses();
    virtual bool IsSkinSet(int& count) const;
    virtual bool IsSkinSet(const SkinData& skin, int& equippedPartsCount) const;
    void OnDestroyed() override;
    virtual bool ContainsSkin(uint16_t guid) const;
    virtual bool IsItemEquiped(const Item* item) const;
    virtual float GetCurrentWeaponRange() const;
    virtual float GetWeaponRange(const Weapon& weapon) const;
    virtual void OnInventorySlotOccupiedChanged(InventorySlot& slot, Item* item, bool isOccupied);
    virtual void OnSlotItemModified() {}

    // The rest is the same for all.
    bool SetActiveWeapon(int slotIndex, bool ignoreActiveState, bool setDefaultIfSame);
    Slot AddCurrencySlot(std::shared_ptr<ItemData> currencyData, int amount);
    BonusContainer GetBonus() const;
    virtual std::shared_ptr<Item> GetItem(const ItemData* itemData) const; // or none
    bool TryReload();
    bool IsActive() const { return isActive; }

    void Describe(Engine::Fields& fields) override;

private:
    bool isActive = false;
    int scheduledWeaponSwapIndex = -1;
};

} // namespace Tovak
