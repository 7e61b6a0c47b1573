#pragma once

#include "game/core/ISubscriber.h"
#include "game/core/events/ApplicationEvents.h"
#include "game/core/events/MapEvents.h"
#include "game/core/events/TutorialEvents.h"
#include "game/items/inventory/Inventory.h"
#include "game/online/SavedRecord.h"

namespace Tovak {

class IBulletBar;
class PlayerInputManager;
struct InventorySave;

// The inventory of the player's own hero: saved, shown on the screens, and counted in the statistics.
class PlayerInventory : public Inventory,
                        public SavedRecord,
                        public ISubscriber<OnMapStartEventArgs>,
                        public ISubscriber<OnLoadAboutToFinishEventArgs>,
                        public ISubscriber<OnCombatTutorialChangedToAttackStateEventArgs>
{
public:
    void OnStart() override;
    void Init(bool equipDefaults) override;
    void OnDestroyed() override;
    void Describe(Engine::Fields& fields) override;

    // A kind of item that is new to the player gets a badge.
    Slot AddItem(std::shared_ptr<ItemData> itemData, int amount) override;

    Tovak::SaveCategory SaveCategory() const override { return Tovak::SaveCategory::INVENTORY; }
    SaveKey Key() const override { return SaveKey::INVENTORY; }
    // What the save names and the game doesn't know is left out.
    void OnLoad(const std::string& saveData) override;

    void ManualInit(); // resets the weapons' records and binds the buttons anew
    void InitButtons();
    bool OnWeaponButton(EquipedWeaponSlot& slot); // always false: the switch comes with the hero's input
    void OnSkillButton(int slotIndex);
    std::shared_ptr<EquipedEquipableSlot>
    EquipEquipableToSlot(std::shared_ptr<Equipable> equipable); // or none

    void Handler(const void* sender, const OnMapStartEventArgs& e) override;
    void Handler(const void* sender, const OnLoadAboutToFinishEventArgs& e) override;
    void Handler(const void* sender, const OnCombatTutorialChangedToAttackStateEventArgs& e) override;

    // These do what any inventory does, and see to the save and the screens.
    Slot AddWeapon(std::shared_ptr<Weapon> weapon, int count) override;
    Slot AddWeapon(std::shared_ptr<WeaponData> weaponData, int count) override;
    void RemoveWeapon(const WeaponData& weaponData) override;
    Slot AddEquipable(std::shared_ptr<Equipable> equipable, int count) override;
    Slot AddEquipable(std::shared_ptr<EquipableData> equipableData, int count) override;
    void RemoveEquipable(const EquipableData& equipableData) override;
    Slot AddSkill(std::shared_ptr<Skill> skill, int count) override;
    Slot AddSkill(std::shared_ptr<SkillData> skillData, int count) override;
    void RemoveSkill(const SkillData& skillData) override;
    Slot AddSkin(std::shared_ptr<Skin> skin, int count) override;
    Slot AddSkin(std::shared_ptr<SkinData> skinData, int count) override;
    void RemoveSkin(const SkinData& skinData) override;
    void UnequipHero() override;
    void OnAfterEquipHero() override;
    std::shared_ptr<EquipedWeaponSlot> EquipWeaponToSlot(std::shared_ptr<Weapon> weapon) override;
    void EquipWeaponToSlot(std::shared_ptr<Weapon> weapon, int index) override;
    void EquipWeaponToSlot(std::shared_ptr<WeaponData> weaponData, int level, int index) override;
    void EquipEquipable(std::shared_ptr<Equipable> equipable) override;
    void UnequipEquipable(std::shared_ptr<Equipable> equipable) override;
    void EquipSkill(std::shared_ptr<Skill> skill, int slotIndex) override;
    void EquipSkin(std::shared_ptr<Skin> skin) override;
    void UnequipSkin(std::shared_ptr<Skin> skin) override;
    void RefreshStatsValues() override { SetInventoryBonuses(); }
    void _Reset() override;
    void OnInventorySlotOccupiedChanged(InventorySlot& slot, Item* item, bool isOccupied) override;
    void OnSlotItemModified() override { SetDirty(); }

protected:
    std::string WriteSave() override;

private:
    void OnSlotOccupied() { SetDirty(); }
    Slot Tell(Slot added);
    bool IsKnown(const ItemData& itemData);
    void InitBulletBar();
    Engine::Routine ActivateWeaponAfterAFrame();

    void Load(const InventorySave& save);

    bool initAtStart = false;
    Engine::Ref<IBulletBar> bulletBar; // or none
    Engine::Ref<PlayerInputManager> playerInputManager;
    std::vector<uint16_t> ownedWeapons; // every one that was ever received
};

} // namespace Tovak
