#pragma once

#include "game/items/inventory/InventorySlot.h"

namespace Tovak {

class Skin;

// An owned costume's or hat's entry.
class SkinSlot : public InventorySlot
{
public:
    SkinSlot() : InventorySlot(Tovak::SlotType::SKIN) {}
    explicit SkinSlot(std::shared_ptr<Skin> skin);

    std::shared_ptr<Skin> skin;

    void EquipItem(std::shared_ptr<Tovak::Item> item) override;
    void UnequipItem() override;
};

} // namespace Tovak
