/*
 * Shows one worn item and serves as both source and target of drags. While something is carried,
 * OnCarried lights the highlight if Accepts agrees, and OnDrop applies the same test. Finished
 * drags go through the context's EquipItem and UnequipItem, whereas Equip and Unequip here only
 * change this slot and redraw it. Init needs a context with a ghost, because it subscribes to its
 * event.
 */
#include "game/ui/screens/inventory/EquipedItemSlotUI.h"

#include "engine/content/Fields.h"
#include "game/items/data/ItemData.h"
#include "game/items/inventory/EquipableSlot.h"
#include "game/items/inventory/SkillSlot.h"
#include "game/items/inventory/SkinSlot.h"
#include "game/items/inventory/WeaponSlot.h"
#include "game/items/owned/Item.h"
#include "game/ui/framework/Show.h"
#include "game/ui/screens/inventory/DragWeaponSlotUI.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<EquipedItemSlotUI> registration("EquipedItemSlotUI");
}

void EquipedItemSlotUI::Describe(Engine::Fields& f)
{
    WeaponSlotUI::Describe(f);
    f("allowedType", allowedType)("dragDistanceToUnequip", dragDistanceToUnequip);
    f("emptyPicture", emptyPicture)("highlight", highlight);
}

void EquipedItemSlotUI::Init(std::shared_ptr<InventorySlot> slot, SlotContext newContext)
{
    WeaponSlotUI::Init(std::move(slot), std::move(newContext));
    // Removing the earlier subscription first keeps a repeated Init from handling each lift twice.
    context.weaponSlotGhost->OnCarried.RemoveAllOf(this);
    context.weaponSlotGhost->OnCarried.Add(this, &EquipedItemSlotUI::OnCarried);
}

void EquipedItemSlotUI::Refresh()
{
    WeaponSlotUI::Refresh();
    Show(emptyPicture, ShownItem() == nullptr);
}

void EquipedItemSlotUI::Equip(std::shared_ptr<Item> item)
{
    targetSlot->EquipItem(std::move(item));
    Refresh();
}

void EquipedItemSlotUI::Unequip()
{
    targetSlot->UnequipItem();
    Refresh();
}

// Weapons and skills also change places; there is only one place for each other thing.
bool EquipedItemSlotUI::Accepts(const InventorySlot& lifted) const
{
    if (!lifted.Item)
        return false;
    if (allowedType == EquipedItemType::WEAPON)
        return dynamic_cast<const WeaponSlot*>(&lifted) != nullptr;
    if (allowedType == EquipedItemType::SKILL)
        return dynamic_cast<const SkillSlot*>(&lifted) != nullptr;
    // typeid compares the exact class, so a slot of a class derived from these two is refused,
    // where dynamic_cast would let it in.
    const bool isOwnedEntry = typeid(lifted) == typeid(EquipableSlot) || typeid(lifted) == typeid(SkinSlot);
    return isOwnedEntry && lifted.Item->GetSpecificType() == allowedType;
}

void EquipedItemSlotUI::OnCarried(const InventorySlot* lifted)
{
    // The place the item was lifted from stays dark, and the null sent at the end of a drag turns
    // the highlight off.
    Show(highlight, lifted && lifted != targetSlot.get() && Accepts(*lifted));
}

void EquipedItemSlotUI::OnPointerDown(Engine::PointerEvent& event)
{
    const std::shared_ptr<Item> item = ShownItem();
    // An empty place is remembered as 0, and OnEndDrag compares this value with what is here by
    // then.
    itemGUID = item ? item->ItemData->guid : uint16_t{0};
    WeaponSlotUI::OnPointerDown(event);
}

void EquipedItemSlotUI::OnDrop(Engine::PointerEvent& event)
{
    WeaponSlotUI* source = LiftedBy(event);
    if (source && source != this && Accepts(*source->TargetSlot()))
        context.EquipItem(source->ShownItem(), this, source);
}

// The drop comes first: an item that it has moved or exchanged is not taken off.
void EquipedItemSlotUI::OnEndDrag(Engine::PointerEvent& event)
{
    // Read afresh, not remembered: if guid 7 was here at the start and a drop put 9 in its place,
    // the comparison fails and 9 stays on.
    const std::shared_ptr<Item> item = ShownItem();
    if (hasLifted && !event.isCancelled && item && item->ItemData->guid == itemGUID &&
        DraggedWay(event) >= dragDistanceToUnequip)
        context.UnequipItem(item);
}

} // namespace Tovak
