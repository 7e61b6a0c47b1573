// How the inventory's screen puts items on and takes them off.

#include "game/core/ServiceProvider.h"
#include "game/items/data/ItemData.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/owned/Equipable.h"
#include "game/items/owned/Skin.h"
#include "game/items/owned/Weapon.h"
#include "game/online/ISaveService.h"
#include "game/ui/screens/inventory/EquipedItemSlotUI.h"
#include "game/ui/screens/inventory/InventoryUIController.h"

#include <algorithm>

namespace Tovak {

namespace {

// One weapon of each kind is worn at a time, and each skill once.
bool Excludes(const Item& worn, const Item& item)
{
    // Two weapons clash when they share a SubType, even if they are different items. Any other
    // pair clashes only on the same guid.
    const auto *a = dynamic_cast<const Weapon*>(&worn), *b = dynamic_cast<const Weapon*>(&item);
    return a && b ? a->WeaponData->SubType == b->WeaponData->SubType
                  : worn.ItemData->guid == item.ItemData->guid;
}

} // namespace

// Weapons and skills have several places and go through Place, which heeds the two widgets.
// Equipables and skins go straight to the inventory, and the widgets play no part. A null item
// changes nothing and saves nothing.
void InventoryUIController::EquipItem(std::shared_ptr<Item> item, WeaponSlotUI* targetSlot,
                                      WeaponSlotUI* oldSlot)
{
    if (!item)
        return;
    bool needsSave = true;
    if (item->ItemType == SlotType::WEAPON)
        needsSave = Place(equipedWeaponSlots, item, targetSlot, oldSlot);
    else if (item->ItemType == SlotType::SKILL)
        needsSave = Place(equipedSkillSlots, item, targetSlot, oldSlot);
    else if (item->ItemType == SlotType::EQUIPABLE)
        inventory->EquipEquipable(std::dynamic_pointer_cast<Equipable>(item));
    else if (item->ItemType == SlotType::SKIN)
        inventory->EquipSkin(std::dynamic_pointer_cast<Skin>(item));
    RefreshSlots();
    if (needsSave)
        Service<ISaveService>().Save();
}

// False when two places have exchanged what they hold.
bool InventoryUIController::Place(const EquipedSlots& places, std::shared_ptr<Item> item,
                                  WeaponSlotUI* targetSlot, WeaponSlotUI* oldSlot)
{
    // Gives null for no widget and for one outside this list, so target and source are set only
    // when they are places of this kind.
    const auto find = [&places](const WeaponSlotUI* widget) -> EquipedItemSlotUI* {
        const auto found = std::find_if(places.begin(), places.end(),
                                        [widget](const auto& place) { return place.Get() == widget; });
        return widget && found != places.end() ? found->Get() : nullptr;
    };
    EquipedItemSlotUI *target = find(targetSlot), *source = find(oldSlot);
    // Both ends are places and the target is full, so the items trade. With A in the source and B
    // in the target, the target is emptied, the source gets B and the target gets A.
    if (target && source && target->ShownItem()) {
        const std::shared_ptr<Item> other = target->ShownItem();
        target->Unequip(); // a skill works in one place at a time
        source->Equip(other);
        target->Equip(item);
        return false;
    }
    // Clears each place that clashes with the new item. That includes the item's own old place
    // when it moves to an empty one, which would otherwise leave it worn twice.
    for (const auto& place : places)
        if (const auto worn = place->ShownItem(); worn && Excludes(*worn, *item))
            place->Unequip();
    if (!target) {
        // Without a target the first empty place is used, and a place freed just above counts too.
        // If all are full, the last one gives way: with three full places the third takes the
        // item. The list must hold at least one place, because back() is undefined on an empty
        // one.
        const auto free =
            std::find_if(places.begin(), places.end(), [](const auto& place) { return !place->ShownItem(); });
        target = (free == places.end() ? places.back() : *free).Get();
    }
    target->Equip(std::move(item));
    return true;
}

// Follows the same split by ItemType as EquipItem, but saves after any item that isn't null.
void InventoryUIController::UnequipItem(std::shared_ptr<Item> item)
{
    if (!item)
        return;
    if (item->ItemType == SlotType::WEAPON)
        TakeOut(equipedWeaponSlots, *item);
    else if (item->ItemType == SlotType::SKILL)
        TakeOut(equipedSkillSlots, *item);
    else if (item->ItemType == SlotType::EQUIPABLE)
        inventory->UnequipEquipable(std::dynamic_pointer_cast<Equipable>(item));
    else if (item->ItemType == SlotType::SKIN)
        inventory->UnequipSkin(std::dynamic_pointer_cast<Skin>(item));
    RefreshSlots();
    Service<ISaveService>().Save();
}

void InventoryUIController::TakeOut(const EquipedSlots& places, const Item& item)
{
    // Compares guids rather than pointers, so another Item object with the same data also matches.
    // One match is enough, as Place doesn't leave the same item in two places.
    for (const auto& place : places)
        if (const auto worn = place->ShownItem(); worn && worn->ItemData->guid == item.ItemData->guid) {
            place->Unequip();
            return;
        }
}

} // namespace Tovak
