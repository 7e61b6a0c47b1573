#pragma once

#include "game/liveops/shop/listings/CashShopSkinListing.h"

namespace Tovak {

// All costumes and hats that are always on sale.
class CashShopSkinDatabase : public Engine::Asset
{
public:
    std::vector<std::shared_ptr<CashShopSkinListing>> SkinListingsList;

    std::vector<std::shared_ptr<CashShopSkinListing>> GetListingCopies() const
    {
        return FreshCopiesOf(SkinListingsList);
    }
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
