#pragma once

#include "game/items/inventory/InventorySlot.h"

namespace Tovak {

// The entry of an item that is only counted.
class CurrencySlot : public InventorySlot
{
public:
    CurrencySlot() : InventorySlot(Tovak::SlotType::CURRENCY) {}
};

} // namespace Tovak
