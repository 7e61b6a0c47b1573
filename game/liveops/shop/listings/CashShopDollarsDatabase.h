/*
 * Holds the dollar packs as templates and gives callers copies of them.
 */
#pragma once

#include "game/liveops/shop/listings/CashShopDollarListing.h"

namespace Tovak {

// All packs of dollars.
class CashShopDollarsDatabase : public Engine::Asset
{
public:
    std::vector<std::shared_ptr<CashShopDollarListing>> GollarsListingsList;

    std::vector<std::shared_ptr<CashShopDollarListing>> GetListingCopies() const
    {
        // The copies have no buy callback; whoever wants to hear of sales sets one with Init.
        return FreshCopiesOf(GollarsListingsList);
    }
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
