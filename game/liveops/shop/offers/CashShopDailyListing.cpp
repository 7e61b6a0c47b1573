/*
 * Prices the daily deal, picks the variant for the equipped hero and turns the deal into a save.
 * The discount is taken off once, on construction, so a deal has to be built from copies at full
 * price. The variant is looked up again on each call, so a change of hero also changes what CanBuy
 * tests and Buy sells.
 */
#include "game/liveops/shop/offers/CashShopDailyListing.h"

#include "engine/content/Fields.h"
#include "game/liveops/shop/HeroVariant.h"
#include "game/liveops/shop/listings/CashShopSkinListing.h"

#include <cmath>
#include <set>

namespace Tovak {

CashShopDailyListing::CashShopDailyListing(std::vector<ListingHeroWrapper> variants, int discount)
    : listings(std::move(variants)), Discount(discount)
{
    std::set<CashShopListing*> reduced; // several heroes may share one
    for (const ListingHeroWrapper& variant : listings)
        if (reduced.insert(variant.Listing.get()).second) {
            // A cost of 99 at 25 percent gives a share of 0.75 and a price of 74.25, which is
            // rounded down to 74.
            const float off = static_cast<float>(Discount) * -0.01f;
            const float share = 1 + off;
            const float price = share * variant.Listing->ItemCost;
            variant.Listing->SetItemCost(static_cast<int>(std::floor(price)));
        }
}

const std::shared_ptr<CashShopListing>& CashShopDailyListing::Listing() const
{
    if (listings.size() > 1 && dynamic_cast<const CashShopSkinListing*>(listings.front().Listing.get())) {
        const uint16_t hero = EquippedHeroGuid();
        for (const ListingHeroWrapper& variant : listings)
            if (variant.HeroGUID == hero)
                return variant.Listing;
    }
    // Also reached when the equipped hero has no variant of its own.
    return listings.front().Listing;
}

void CashShopDailyListing::Buy()
{
    Sell([this] { return Listing()->Buy(); });
}

CashShopDailyListingSave CashShopDailyListing::GetSave() const
{
    CashShopDailyListingSave save{{}, {}, Discount, IsAvailable};
    // Both lists grow together and keep the order of the variants, so the default one is first
    // again after loading.
    for (const ListingHeroWrapper& variant : listings) {
        save.CompatibleHeroes.push_back(variant.HeroGUID);
        save.ListingGUIDs.push_back(variant.Listing->GUID);
    }
    return save;
}

void CashShopDailyListingSave::Describe(Engine::Fields& f)
{
    f("CompatibleHeroes", CompatibleHeroes)("ListingGUIDs", ListingGUIDs);
    f("Discount", Discount)("IsAvailable", IsAvailable);
}

} // namespace Tovak
