#pragma once

#include "game/items/owned/Item.h"

namespace Tovak {

// An item that is only counted.
class CurrencyItem : public Item
{
public:
    explicit CurrencyItem(std::shared_ptr<Tovak::ItemData> itemData) : Item(0, std::move(itemData)) {}
};

} // namespace Tovak
