/*
 * Adds to the general slot a pointer to its item as an Equipable, which both overrides update
 * together with the base.
 */
#pragma once

#include "game/items/inventory/InventorySlot.h"

namespace Tovak {

class Equipable;

// An owned accessory's entry.
class EquipableSlot : public InventorySlot
{
public:
    EquipableSlot() : InventorySlot(Tovak::SlotType::EQUIPABLE) {}
    explicit EquipableSlot(std::shared_ptr<Equipable> equipable);

    std::shared_ptr<Equipable> equipable;

    void EquipItem(std::shared_ptr<Tovak::Item> item) override;
    void UnequipItem() override;
};

} // namespace Tovak
