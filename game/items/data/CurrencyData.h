#pragma once

#include "game/items/data/ItemData.h"

namespace Tovak::ItemsSystem {

// An item that is only counted, such as a hero's experience cards.
class CurrencyData : public ItemData
{
};

} // namespace Tovak::ItemsSystem
