#pragma once

#include "game/items/owned/Item.h"

namespace Tovak {

// An item whose levels are bought with copies of itself and dollars.
class LevelledItem : public Item
{
public:
    using Item::Item;
    void LevelUp(bool applyCost) override;
    bool CanUpgrade() const override;

    struct Price
    {
        int copies, dollars;
    };
    virtual int HighestLevel() const = 0;
    virtual Price PriceOf(int level) const = 0; // negative copies: not for sale
};

} // namespace Tovak
