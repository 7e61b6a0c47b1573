#pragma once

#include "game/liveops/shop/listings/CashShopListing.h"

namespace Tovak {

// A box that opens at once.
class CashShopContainerListing : public CashShopListing
{
public:
    bool Buy() override;
    std::vector<CashShopItemInfo> GetContentInfo() const override;
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
