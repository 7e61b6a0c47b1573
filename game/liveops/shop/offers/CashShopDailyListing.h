#pragma once

#include "game/liveops/shop/listings/CashShopListing.h"
#include "game/liveops/shop/offers/ResettingOffer.h"

#include <cstdint>

namespace Tovak {

struct CashShopDailyListingSave
{
    std::vector<uint16_t> CompatibleHeroes; // 0 for the default variant
    std::vector<std::string> ListingGUIDs;  // one for each of the heroes
    int Discount = 0;
    bool IsAvailable = false;
    void Describe(Engine::Fields& fields);
};

// The daily deal: one listing at a discount, or one for each hero.
class CashShopDailyListing : public ResettingOffer
{
public:
    struct ListingHeroWrapper
    {
        uint16_t HeroGUID = 0; // 0 for the default variant
        std::shared_ptr<CashShopListing> Listing;
    };

    // The listings are the deal's own copies. It lowers their prices, each once.
    CashShopDailyListing(std::vector<ListingHeroWrapper> listings, int discount);

    const std::vector<ListingHeroWrapper> listings; // at least one
    const int Discount;                             // percent

    const std::shared_ptr<CashShopListing>& Listing() const; // the one for the player's hero
    bool CanBuy() const { return IsAvailable && Listing()->IsAvailable(); }
    void Buy();
    CashShopDailyListingSave GetSave() const;
};

} // namespace Tovak
