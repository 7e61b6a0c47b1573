/*
 * Shows the owned entries in a grid of reusable widgets, and marks those whose items are worn in
 * the places beside it. Init comes first: it hands the inventory and the callbacks to the widgets
 * through the shared context. From then on RefreshInventory picks, sorts and assigns the entries
 * of the selected tab, while RefreshSlots only redraws what is already assigned; both end by
 * marking the worn items. While the screen is hidden, added or removed entries merely mark the
 * grid as stale, and a routine creates the missing widgets a few at a time. BeforeFeedbacks then
 * activates them in batches.
 */
#include "game/ui/screens/inventory/InventoryUIController.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "engine/ui/ScrollView.h"
#include "game/core/ServiceProvider.h"
#include "game/items/data/ItemData.h"
#include "game/items/inventory/EquipedEquipableSlot.h"
#include "game/items/inventory/EquipedSkillSlot.h"
#include "game/items/inventory/EquipedSkinSlot.h"
#include "game/items/inventory/EquipedWeaponSlot.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/ordering/ItemComparers.h"
#include "game/items/owned/Item.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/navigator/ScreensActivityTracker.h"
#include "game/ui/screens/hub/IHubUIService.h"
#include "game/ui/screens/inventory/ConversionController.h"
#include "game/ui/screens/inventory/DragWeaponSlotUI.h"
#include "game/ui/screens/inventory/EquipedItemSlotUI.h"
#include "game/ui/screens/inventory/InventoryScreenUIController.h"

#include <algorithm>

namespace Tovak {

using UI::InventoryTabs;

namespace {

const Engine::RegisterComponent<InventoryUIController> registration("InventoryUIController");

// The sort is stable, so entries that the comparer finds equal keep their order in the inventory.
// It covers the whole vector, whatever has been put there before.
template <class Comparer> void Sort(std::vector<std::shared_ptr<InventorySlot>>& entries)
{
    std::stable_sort(entries.begin(), entries.end(),
                     [](const auto& a, const auto& b) { return Comparer().Compare(*a, *b) < 0; });
}

} // namespace

void InventoryUIController::Describe(Engine::Fields& f)
{
    UIScreenController::Describe(f);
    f("listViewContent", listViewContent)("slotPrefab", slotPrefab)("slotsCount", slotsCount);
    f("weaponSlotGhost", context.weaponSlotGhost)("scrollRect", context.scrollRect);
    f("equipedWeaponSlots", equipedWeaponSlots)("equipedItemSlots", equipedItemSlots);
    f("equipedSkillSlots", equipedSkillSlots)("equipedSkinSlots", equipedSkinSlots);
    f("OnDragFeedbacks", context.OnDragFeedbacks)("OnDropFeedbacks", context.OnDropFeedbacks);
    f("inventoryScreenUIController", inventoryScreenUIController);
    f("conversionController", context.conversionController);
    f("switchViewButton", switchViewButton)("closeButton", closeButton)("switchButtonText", switchButtonText);
    f("inventoryLocalizedString", inventoryLocalizedString);
    f("conversionLocalizedString", conversionLocalizedString);
}

void InventoryUIController::OnCreated()
{
    switchViewButton->AddListenerBeforeFeedbacks(this, [this] { SwitchToNormalView(!isNormalScreen); });
    closeButton->AddListenerBeforeFeedbacks(this, [] {
        ScreensActivityTracker::Instance()->MoveBackTillScreen(
            {.transitionType = TransitionType::MOVE_BACKWARD_TILL_LATEST,
             .targetScreen = Service<IHubUIService>().GetController()});
    });
}

void InventoryUIController::Init(Inventory& shown)
{
    // The context has to be complete before any widget is initialised, since each takes it by
    // value and would not see a later change.
    inventory = context.inventory = shown;
    context.EquipItem = [this](auto item, auto* target, auto* source) { EquipItem(item, target, source); };
    context.UnequipItem = [this](auto item) { UnequipItem(item); };
    context.OnSlotUpdated = [this] { RefreshSlots(); };
    inventoryScreenUIController->Init(*this);
    // Widgets from an earlier Init stay in the grid and only get the new context. Their entries
    // follow in RefreshInventory.
    for (const auto& slot : slots)
        slot->Init(nullptr, context);
    while (static_cast<int>(slots.size()) < slotsCount)
        AddUISlot();
    InitEquipedSlots();
    context.conversionController->Init(context, [this](InventoryTabs tab) { SelectTab(tab); });
    RefreshInventory();
    // Comes after the grid, so that the worn marks are worked out again once the places have been
    // redrawn.
    RefreshWorn();
}

void InventoryUIController::InitEquipedSlots()
{
    SlotContext still = context; // these neither scroll nor convert
    still.scrollRect = {};
    still.conversionController = {};
    // The widgets skip place 0: with three of them, widgets 0, 1 and 2 get places 1, 2 and 3.
    for (size_t i = 0; i < equipedWeaponSlots.size(); ++i) // the first is for bare hands
        equipedWeaponSlots[i]->Init(inventory->EquipedWeaponSlots().at(i + 1), still);
    for (size_t i = 0; i < equipedSkillSlots.size(); ++i)
        equipedSkillSlots[i]->Init(inventory->EquipedSkillSlots().at(i), still);
    // The cast holds only while EquipedItemType and EquipableType give each accessory the same
    // number. A change to one enum needs the same change in the other.
    for (const auto& widget : equipedItemSlots) { // both lists number the accessories alike
        const auto type = static_cast<EquipableType>(widget->AllowedType());
        widget->Init(inventory->EquipedEquipableSlots().at(type), still);
    }
    // Whatever is not a hat widget gets the costume's place.
    for (const auto& widget : equipedSkinSlots)
        widget->Init(inventory->EquipedSkinSlots().at(
                         widget->AllowedType() == EquipedItemType::HAT ? SkinPart::HAT : SkinPart::COSTUME),
                     still);
}

void InventoryUIController::AddUISlot()
{
    Engine::SceneObject& object = slotPrefab->Instantiate(listViewContent.Get());
    object.SetName("Slot" + std::to_string(slots.size() + 1));
    auto* widget = object.Find<WeaponSlotUI>();
    widget->Init(nullptr, context);
    // Has to follow Init, which turns the equip buttons on whatever the view.
    widget->SetShowEquipButtons(isNormalScreen);
    slots.push_back(widget);
}

// The grid

std::vector<InventoryUIController::Entry> InventoryUIController::EntriesOfTab() const
{
    std::vector<Entry> entries;
    // Appends in the order of the inventory and may run more than once for a tab. Entries without
    // an item, and items that are to be hidden, are left out of every tab.
    const auto take = [this, &entries](auto belongs) {
        for (const Entry& entry : inventory->InventorySlots())
            if (entry->Item && !entry->Item->ItemData->HideInInventory && belongs(*entry))
                entries.push_back(entry);
    };
    const auto takeKind = [&take](SlotType kind) {
        take([kind](const InventorySlot& entry) { return entry.SlotType() == kind; });
    };
    switch (selectedTab) {
    case InventoryTabs::None:
        take([](const InventorySlot&) { return true; });
        break;
    case InventoryTabs::Weapons:
        takeKind(SlotType::WEAPON);
        Sort<WeaponsComparer>(entries);
        break;
    case InventoryTabs::Accsessories:
        takeKind(SlotType::EQUIPABLE);
        Sort<AccComparer>(entries);
        break;
    case InventoryTabs::Skills:
        takeKind(SlotType::SKILL);
        Sort<SkillsComparer>(entries);
        break;
    case InventoryTabs::Skins: // what is only counted has no place among the sets
        takeKind(SlotType::SKIN);
        // Sorted before the counted items are added, so the comparer for skins never meets one of
        // them.
        Sort<SkinsComparer>(entries);
        takeKind(SlotType::CURRENCY);
        break;
    case InventoryTabs::Starred:
        take([](const InventorySlot& entry) { return entry.starred; });
        break;
    }
    // Turns the finished list round as a whole, the unsorted tabs included. Skins A and B followed
    // by a counted C become C, B, A, so what is only counted then leads.
    if (!sortDescending)
        std::reverse(entries.begin(), entries.end());
    return entries;
}

void InventoryUIController::RefreshInventory()
{
    isStale = false;
    const std::vector<Entry> entries = EntriesOfTab();
    // The grid grows but never shrinks. With 24 widgets and 30 entries, six are added; with 10
    // entries, the last 14 are given nullptr and show an empty slot.
    while (slots.size() < entries.size())
        AddUISlot();
    for (size_t i = 0; i < slots.size(); ++i)
        slots[i]->AssignTargetSlot(i < entries.size() ? entries[i] : nullptr);
    UpdateEquippedSlots();
}

// A whole account is loaded item by item, with nobody looking.
void InventoryUIController::RefreshWhenShown()
{
    if (parent->IsActive())
        return RefreshInventory();
    isStale = true;
    // One routine is enough for a whole run of added items, since it reads the size of the
    // inventory anew on each pass. A second one would double the widgets made in a frame.
    if (!slotsAhead.IsRunning())
        slotsAhead = StartRoutine(AddUISlotsAhead());
}

// Hundreds of widgets in a single frame would be felt when the screen opens.
Engine::Routine InventoryUIController::AddUISlotsAhead()
{
    constexpr size_t EachFrame = 5;
    co_await Engine::NextFrame();
    // Counts all entries, hidden items too, so there are enough widgets for whichever tab is
    // opened. For 12 missing widgets the work is spread over three frames: 5, 5 and 2.
    for (size_t added = 0; inventory && slots.size() < inventory->InventorySlots().size();) {
        AddUISlot();
        slots.back()->Object().SetActive(false); // until ShowUISlots
        if (++added % EachFrame == 0)
            co_await Engine::NextFrame();
    }
}

// The first time that a widget is shown takes longest. Those in view are there from the start.
Engine::Routine InventoryUIController::ShowUISlots()
{
    constexpr size_t EachFrame = 20;
    // Goes by index and reads the size each time, because the grid may grow during a wait and that
    // would invalidate iterators.
    for (size_t i = 0, shown = 0; i < slots.size(); ++i) {
        if (slots[i]->Object().IsActiveSelf())
            continue;
        // Only inactive widgets count. With 45 of them, a wait comes before the 1st, the 21st and
        // the 41st, giving batches of 20, 20 and 5.
        if (shown++ % EachFrame == 0)
            co_await Engine::NextFrame();
        // Asked again after the wait, during which the screen may have been left.
        if (!parent->IsActive())
            co_return;
        // Activated before the redraw, since Refresh does nothing on an inactive widget.
        slots[i]->Object().SetActive(true);
        slots[i]->Refresh();
    }
}

void InventoryUIController::SlotHasBeenAdded(InventorySlot&)
{
    // The entry itself is not needed: where it belongs depends on the tab and the order, so the
    // whole list is built again.
    RefreshWhenShown();
}

void InventoryUIController::SlotHasBeenRemoved(InventorySlot&)
{
    RefreshWhenShown();
}

void InventoryUIController::WeaponHasBeenEquiped(EquipedWeaponSlot&)
{
    // Wearing something leaves the list of entries as it is, so redrawing is enough.
    RefreshSlots();
}

void InventoryUIController::EquipableHasBeenEquiped(EquipedEquipableSlot&)
{
    RefreshSlots();
}

void InventoryUIController::RefreshSlots()
{
    for (const auto& slot : slots)
        slot->Refresh();
    RefreshWorn();
}

void InventoryUIController::RefreshWorn()
{
    for (const EquipedSlots* places :
         {&equipedWeaponSlots, &equipedItemSlots, &equipedSkillSlots, &equipedSkinSlots})
        for (const auto& place : *places)
            place->Refresh();
    UpdateEquippedSlots();
}

void InventoryUIController::UpdateEquippedSlots()
{
    // Items are compared by address, so another item with the same data is not marked. The raw
    // pointers are only compared, never followed, and do not outlive this call.
    std::vector<const Item*> worn;
    for (const EquipedSlots* places :
         {&equipedWeaponSlots, &equipedItemSlots, &equipedSkillSlots, &equipedSkinSlots})
        for (const auto& place : *places)
            if (const auto item = place->ShownItem())
                worn.push_back(item.get());
    for (const auto& slot : slots) {
        const auto item = slot->ShownItem();
        slot->SetEquipped(item && std::find(worn.begin(), worn.end(), item.get()) != worn.end());
    }
}

WeaponSlotUI* InventoryUIController::GetSlotWithItem(uint16_t itemGUID)
{
    // Items that arrived while the screen was hidden have no widget yet. The search covers the
    // selected tab only, and gives nullptr for an item outside it.
    if (isStale)
        RefreshInventory();
    for (const auto& slot : slots)
        if (const auto item = slot->ShownItem(); item && item->ItemData->guid == itemGUID)
            return slot.Get();
    return nullptr;
}

void InventoryUIController::SetScrollViewTop()
{
    context.scrollRect->JumpToTop();
}

void InventoryUIController::SelectTab(InventoryTabs tab)
{
    // Set before the refresh, which reads it to choose the entries.
    selectedTab = tab;
    RefreshInventory();
    SetScrollViewTop();
    inventoryScreenUIController->ActivateFilterButtons(tab);
}

void InventoryUIController::ChangeSortingOrder(bool descending)
{
    sortDescending = descending;
    RefreshInventory();
}

// The two views

void InventoryUIController::BeforeFeedbacks(bool isIn)
{
    // Stopped on the way in as well as out, so two routines never activate widgets at once.
    slotsShown.Stop();
    if (!isIn)
        return;
    // No more inactive widgets are made from here on; RefreshInventory adds those still lacking
    // when it needs them.
    slotsAhead.Stop();
    // The screen opens in the normal view even if it was left in the conversion.
    SwitchToNormalView(true);
    slotsShown = StartRoutine(ShowUISlots());
}

void InventoryUIController::SwitchToNormalView(bool isInventoryView)
{
    isNormalScreen = isInventoryView;
    // The button names the view it leads to, not the one on show.
    switchButtonText->SetText(isInventoryView ? conversionLocalizedString : inventoryLocalizedString);
    // Switched before the widgets are touched, because a grid widget that redraws asks this
    // controller whether it is active and which items it takes.
    context.conversionController->Activate(!isInventoryView);
    inventoryScreenUIController->SwitchInventoryView(isInventoryView);
    for (const auto& slot : slots)
        slot->SetShowEquipButtons(isInventoryView);
    RefreshWorn();
    context.scrollRect->SetEnabled(false); // drops a scroll in progress
    context.scrollRect->SetEnabled(true);
    SetScrollViewTop();
}

} // namespace Tovak
