/*
 * Keeps a typed weapon pointer beside the base slot's item, set before the base takes the item and
 * dropped before the base unequips.
 */
#include "game/items/inventory/WeaponSlot.h"

#include "game/items/owned/Weapon.h"

namespace Tovak {

WeaponSlot::WeaponSlot(std::shared_ptr<Weapon> weapon) : WeaponSlot()
{
    WeaponSlot::EquipItem(std::move(weapon));
}

void WeaponSlot::EquipItem(std::shared_ptr<Tovak::Item> item)
{
    weapon = As<Weapon>(item);
    InventorySlot::EquipItem(std::move(item));
}

void WeaponSlot::UnequipItem()
{
    weapon.reset();
    InventorySlot::UnequipItem();
}

} // namespace Tovak
