/*
 * Keeps a typed skin pointer beside the base slot's item; unequipping does nothing, not even in
 * the base, while that pointer is null.
 */
#include "game/items/inventory/SkinSlot.h"

#include "game/items/owned/Skin.h"

namespace Tovak {

SkinSlot::SkinSlot(std::shared_ptr<Skin> skin) : SkinSlot()
{
    SkinSlot::EquipItem(std::move(skin));
}

void SkinSlot::EquipItem(std::shared_ptr<Tovak::Item> item)
{
    skin = As<Skin>(item);
    InventorySlot::EquipItem(std::move(item));
}

void SkinSlot::UnequipItem()
{
    if (!skin)
        return;
    skin.reset();
    InventorySlot::UnequipItem();
}

} // namespace Tovak
