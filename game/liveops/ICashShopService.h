/*
 * Offers the shop's listings for reading and tells when they change. The container, dollar and
 * skin listings come as references to vectors that the implementation must keep alive, while the
 * changing offers come as shared pointers. Each changing offer has an event that hands over the
 * same type as its getter.
 */
#pragma once

#include "engine/scene/Event.h"
#include "game/core/IService.h"
#include "game/core/time/DateTime.h"

#include <memory>
#include <vector>

namespace Tovak {

class CashShopContainerListing;
class CashShopDailyListing;
class CashShopDollarListing;
class CashShopEpicChestListing;
class CashShopInfoDatabase;
class CashShopLuckyChestListing;
class CashShopSkinListing;
class CashShopSpecialListing;

// The shop's offers. A listing or an offer is bought by its own Buy.
class ICashShopService : public IService
{
public:
    // The listener gets the pointer by reference, so it has to copy the pointer to keep the offer
    // beyond the call.
    template <class Offer> using Updated = Engine::Event<const std::shared_ptr<Offer>&>;

    // Carries no arguments, so a listener can't learn from the event which listing was bought.
    virtual Engine::Event<>& OnListingBought() = 0;
    virtual DateTime DailyExpireTime() const = 0;
    virtual DateTime SpecialExpireTime() const = 0;
    virtual CashShopInfoDatabase& InfoDatabase() const = 0;
    virtual void StartTimer(bool start) = 0; // the hub runs its timer

    virtual const std::vector<std::shared_ptr<CashShopContainerListing>>& GetContainerListings() const = 0;
    virtual const std::vector<std::shared_ptr<CashShopDollarListing>>& GetDollarListings() const = 0;
    virtual const std::vector<std::shared_ptr<CashShopSkinListing>>& GetSkinListings() const = 0;

    // These change from time to time. None when there is nothing to offer.
    virtual std::shared_ptr<CashShopEpicChestListing> GetEpicChestListings() const = 0;
    // Returned by value, so a caller's copy keeps the old offer alive even after the shop has
    // moved on to another.
    virtual std::shared_ptr<CashShopDailyListing> GetDailyListings() const = 0;
    virtual std::shared_ptr<CashShopSpecialListing> GetSpecialListing() const = 0;
    virtual std::shared_ptr<CashShopLuckyChestListing> GetLuckyChestListing() const = 0;
    virtual Updated<CashShopEpicChestListing>& OnEpicChestListingUpdated() = 0;
    virtual Updated<CashShopDailyListing>& OnDailyListingsUpdated() = 0;
    virtual Updated<CashShopSpecialListing>& OnSpecialListingUpdated() = 0;
    virtual Updated<CashShopLuckyChestListing>& OnLuckyChestListingUpdated() = 0;
};

} // namespace Tovak
