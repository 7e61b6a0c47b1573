/*
 * Shows the lifted item's sprite, follows the pointer and hides again at the end. OnCarried is
 * raised with the slot at the start and with null at the end, so listeners can react to both.
 */
#include "game/ui/screens/inventory/DragWeaponSlotUI.h"

#include "engine/ui/Image.h"
#include "game/items/inventory/InventorySlot.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<DragWeaponSlotUI> registration("DragWeaponSlotUI");
}

void DragWeaponSlotUI::OnDragStart(const InventorySlot& slot)
{
    slotImage->SetSprite(slot.GetSlotSprite());
    Object().SetActive(true);
    OnCarried(&slot);
}

void DragWeaponSlotUI::OnDrag(Engine::Vec2 pixel)
{
    GetTransform().SetPosition(Engine::Vec3(pixel, 0));
}

void DragWeaponSlotUI::OnDragEnded()
{
    Object().SetActive(false);
    OnCarried(nullptr);
}

} // namespace Tovak
