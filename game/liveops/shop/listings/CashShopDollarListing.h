/*
 * Overrides the naming, buying and preview of a listing so that a pack derives them from its
 * ItemCount.
 */
#pragma once

#include "game/liveops/shop/listings/CashShopListing.h"

namespace Tovak {

// Dollars for gems.
class CashShopDollarListing : public CashShopListing
{
public:
    void OnValidate() override;
    bool Buy() override;
    std::vector<CashShopItemInfo> GetContentInfo() const override;
};

} // namespace Tovak
