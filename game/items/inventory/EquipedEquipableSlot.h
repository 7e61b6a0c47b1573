#pragma once

#include "game/items/data/EquipableType.h"
#include "game/items/inventory/EquipableSlot.h"

namespace Tovak {

// An accessory that is worn. The inventory chooses the slot by the accessory's type.
class EquipedEquipableSlot : public EquipableSlot
{
public:
    explicit EquipedEquipableSlot(EquipableType allowedType) : AllowedType(allowedType) {}

    const EquipableType AllowedType;

    void EquipItem(std::shared_ptr<Tovak::Item> item) override;
};

} // namespace Tovak
