/*
 * Fills and empties the accessory entry, keeping the typed pointer in step with the base slot's
 * item.
 */
#include "game/items/inventory/EquipableSlot.h"

#include "game/items/owned/Equipable.h"

namespace Tovak {

EquipableSlot::EquipableSlot(std::shared_ptr<Equipable> equipable) : EquipableSlot()
{
    EquipableSlot::EquipItem(std::move(equipable));
}

void EquipableSlot::EquipItem(std::shared_ptr<Tovak::Item> item)
{
    // Has to come before the move below, which gives item away.
    equipable = As<Equipable>(item);
    InventorySlot::EquipItem(std::move(item));
}

void EquipableSlot::UnequipItem()
{
    InventorySlot::UnequipItem();
    equipable.reset();
}

} // namespace Tovak
