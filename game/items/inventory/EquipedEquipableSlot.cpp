/*
 * Wearing an accessory first takes off the old one, then announces the new one.
 */
#include "game/items/inventory/EquipedEquipableSlot.h"

#include "game/items/owned/Item.h"

namespace Tovak {

void EquipedEquipableSlot::EquipItem(std::shared_ptr<Tovak::Item> item)
{
    UnequipItem();
    EquipableSlot::EquipItem(item);
    OnOccupied(*this, item.get(), true);
}

} // namespace Tovak
