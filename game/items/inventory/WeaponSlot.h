/*
 * Declares an inventory slot fixed to the WEAPON type, which overrides equipping and unequipping
 * to keep a typed pointer beside the base's item.
 */
#pragma once

#include "game/items/inventory/InventorySlot.h"

namespace Tovak {

class Weapon;

// An owned weapon's entry.
class WeaponSlot : public InventorySlot
{
public:
    WeaponSlot() : InventorySlot(Tovak::SlotType::WEAPON) {}
    explicit WeaponSlot(std::shared_ptr<Weapon> weapon);

    std::shared_ptr<Weapon> weapon;

    void EquipItem(std::shared_ptr<Tovak::Item> item) override;
    void UnequipItem() override;
};

} // namespace Tovak
