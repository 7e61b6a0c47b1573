/*
 * Shows an item through a HeldItem slot of its own instead of an inventory entry. Equip and
 * Unequip change what is held, redraw and then raise OnChanged, while the setters only redraw.
 * Init comes first, since it supplies that slot and the context.
 */
#include "game/ui/screens/inventory/ConversionSlot.h"

#include "engine/content/Fields.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/ServiceProvider.h"
#include "game/items/IItemsService.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/owned/Item.h"

namespace Tovak {

namespace {

const Engine::RegisterComponent<ConversionSlot> registration("ConversionSlot");

// For any kind of item.
struct HeldItem : InventorySlot
{
    HeldItem() : InventorySlot(Tovak::SlotType::EMPTY) {}
};

} // namespace

void ConversionSlot::Describe(Engine::Fields& f)
{
    WeaponSlotUI::Describe(f);
    f("quantityText", quantityText)("dragDistanceToUnequip", dragDistanceToUnequip);
    f("disallowEquipedItems", disallowEquipedItems);
}

// The slot passed in is ignored. The scroll view and the conversion controller are then dropped
// from the context that this widget keeps.
void ConversionSlot::Init(std::shared_ptr<InventorySlot>, SlotContext newContext)
{
    WeaponSlotUI::Init(std::make_shared<HeldItem>(), std::move(newContext));
    context.scrollRect = {};
    context.conversionController = {};
    SetAllowedType(EquipedItemType::NONE);
}

void ConversionSlot::Refresh()
{
    WeaponSlotUI::Refresh();
    // Only an empty slot limited to one type gets that type's sprite on its frame; otherwise the
    // base class's drawing stands.
    if (!ShownItem() && allowedType != EquipedItemType::NONE)
        slotFrameImage->SetSprite(Service<IItemsService>().GetSlotSprite(allowedType));
    ShowAvailable(isAvailable);
}

bool ConversionSlot::Accepts(const Item& item) const
{
    if (!isAvailable || item.ItemType == SlotType::EMPTY || item.ItemType == SlotType::SKIN)
        return false;
    if (disallowEquipedItems && context.inventory->IsItemEquiped(&item))
        return false;
    return allowedType == EquipedItemType::NONE || item.GetSpecificType() == allowedType;
}

void ConversionSlot::Equip(std::shared_ptr<Item> item)
{
    // Putting in the same item again stops here, so OnChanged isn't raised and the chosen amount
    // isn't reset.
    if (!item || item == ShownItem() || !Accepts(*item))
        return;
    // The earlier item leaves without an event of its own, so listeners hear of an exchange once.
    targetSlot->UnequipItem();
    targetSlot->EquipItem(std::move(item));
    Refresh();
    OnChanged();
}

void ConversionSlot::Unequip()
{
    // The limit is lifted even when the slot is already empty, but OnChanged is raised only if an
    // item was really taken out.
    allowedType = EquipedItemType::NONE;
    const bool wasFull = ShownItem() != nullptr;
    if (wasFull)
        targetSlot->UnequipItem();
    SetQuantityText("");
    Refresh();
    if (wasFull)
        OnChanged();
}

void ConversionSlot::SetAllowedType(EquipedItemType type)
{
    allowedType = type;
    Refresh();
}

void ConversionSlot::SetAvailable(bool available)
{
    isAvailable = available;
    Refresh();
}

void ConversionSlot::SetQuantityText(const std::string& text)
{
    if (quantityText)
        quantityText->SetText(text);
}

void ConversionSlot::OnEndDrag(Engine::PointerEvent& event)
{
    if (hasLifted && !event.isCancelled && DraggedWay(event) >= dragDistanceToUnequip)
        Unequip();
}

void ConversionSlot::OnDrop(Engine::PointerEvent& event)
{
    WeaponSlotUI* source = LiftedBy(event);
    // Items dragged from another ConversionSlot are ignored, so the two sides can't be exchanged
    // by a drop.
    if (source && !dynamic_cast<ConversionSlot*>(source))
        Equip(source->ShownItem());
}

} // namespace Tovak
