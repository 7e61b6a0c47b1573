/*
 * Offers one box listing until it is bought. The listing itself handles payment and delivery,
 * while the base class tracks whether the offer is still on sale.
 */
#pragma once

#include "game/liveops/shop/listings/CashShopContainerListing.h"
#include "game/liveops/shop/offers/ResettingOffer.h"

namespace Tovak {

struct CashShopEpicChestListingSave
{
    std::string ListingGUID;
    bool IsAvailable = false;
    void Describe(Engine::Fields& fields);
};

// The best boxes, one at a time.
class CashShopEpicChestListing : public ResettingOffer
{
public:
    // Has to be set before any of the methods is called, since they all dereference it.
    std::shared_ptr<CashShopContainerListing> Listing; // its own copy

    bool CanBuy() const { return IsAvailable && Listing->IsAvailable(); }
    void Buy()
    {
        Sell([this] { return Listing->Buy(); });
    }
    CashShopEpicChestListingSave GetSave() const { return {Listing->GUID, IsAvailable}; }
};

} // namespace Tovak
