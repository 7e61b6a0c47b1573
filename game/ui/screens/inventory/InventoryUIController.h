#pragma once

#include "engine/text/Localization.h"
#include "game/ui/framework/navigator/UIScreenController.h"
#include "game/ui/screens/inventory/IInventoryUIService.h"
#include "game/ui/screens/inventory/InventoryTabs.h"
#include "game/ui/screens/inventory/SlotContext.h"

#include <vector>

namespace Engine {
class Label;
class Template;
} // namespace Engine

namespace Tovak {

class ButtonWithFeedbacks;
class EquipedItemSlotUI;
class InventoryScreenUIController;

// The screen on which the player arms and dresses his hero: all that he owns in a grid, beside the
// places where it is worn. Its other view turns copies of one item into copies of another.
class InventoryUIController : public UIScreenController, public IInventoryUIService
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnCreated() override;
    void BeforeFeedbacks(bool isIn) override;

    IUIScreenController& GetController() override { return *this; }
    void Init(Inventory& inventory) override;
    void SlotHasBeenAdded(InventorySlot& slot) override;
    void SlotHasBeenRemoved(InventorySlot& slot) override;
    void WeaponHasBeenEquiped(EquipedWeaponSlot& slot) override;
    void EquipableHasBeenEquiped(EquipedEquipableSlot& slot) override;
    WeaponSlotUI* GetSlotWithItem(uint16_t itemGUID) override;
    void SetScrollViewTop() override;

    UI::InventoryTabs SelectedTab() const { return selectedTab; }
    void SelectTab(UI::InventoryTabs tab);
    bool IsSortedDescending() const { return sortDescending; }
    void ChangeSortingOrder(bool descending);
    void SwitchToNormalView(bool isInventoryView); // or to the conversion

    // Without a target, into the first place that is free, or else the last. Weapons and skills are
    // exchanged when the source is a place of the same kind.
    void EquipItem(std::shared_ptr<Item> item, WeaponSlotUI* targetSlot, WeaponSlotUI* oldSlot);
    void UnequipItem(std::shared_ptr<Item> item);

private:
    using Entry = std::shared_ptr<InventorySlot>;
    using EquipedSlots = std::vector<Engine::Ref<EquipedItemSlotUI>>;

    void InitEquipedSlots();
    void AddUISlot();
    Engine::Routine AddUISlotsAhead();
    Engine::Routine ShowUISlots();
    void RefreshInventory();
    std::vector<Entry> EntriesOfTab() const;
    void RefreshWhenShown();
    void RefreshSlots();
    void RefreshWorn();
    void UpdateEquippedSlots();
    bool Place(const EquipedSlots& places, std::shared_ptr<Item> item, WeaponSlotUI* targetSlot,
               WeaponSlotUI* oldSlot);
    void TakeOut(const EquipedSlots& places, const Item& item);

    Engine::Ref<Engine::SceneObject> listViewContent;
    std::shared_ptr<Engine::Template> slotPrefab;
    int slotsCount = 24; // the grid's least
    EquipedSlots equipedWeaponSlots, equipedItemSlots, equipedSkillSlots, equipedSkinSlots;
    Engine::Ref<InventoryScreenUIController> inventoryScreenUIController;
    Engine::Ref<ButtonWithFeedbacks> switchViewButton, closeButton;
    Engine::Ref<Engine::Label> switchButtonText;
    Engine::LocalizedText inventoryLocalizedString, conversionLocalizedString;
    SlotContext context; // of the grid's widgets

    Engine::Ref<Inventory> inventory;
    std::vector<Engine::Ref<WeaponSlotUI>> slots; // in their order in the grid
    UI::InventoryTabs selectedTab = UI::InventoryTabs::None;
    bool sortDescending = true;
    bool isNormalScreen = true;
    bool isStale = false; // something has changed while the screen was hidden
    Engine::RoutineHandle slotsAhead, slotsShown;
};

} // namespace Tovak
