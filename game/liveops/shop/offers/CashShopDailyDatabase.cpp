/*
 * Draws the daily deal at random from Items, or rebuilds it from a save. Both ways end in a
 * CashShopDailyListing with its own copies of the listings, because its constructor lowers their
 * prices and those in Items must stay at full price. A drawn deal starts with the default variant
 * for hero 0. If it is a skin that doesn't suit all heroes, and another skin is eligible too, one
 * more variant follows for each hero.
 */
#include "game/liveops/shop/offers/CashShopDailyDatabase.h"

#include "engine/content/Fields.h"
#include "game/core/ServiceProvider.h"
#include "game/items/IItemsService.h"
#include "game/items/data/HeroData.h"
#include "game/items/data/HeroesDB.h"
#include "game/items/data/SkinData.h"
#include "game/liveops/shop/HeroVariant.h"
#include "game/liveops/shop/listings/CashShopRandomItemListing.h"
#include "game/liveops/shop/listings/CashShopSkinListing.h"
#include "game/liveops/shop/offers/CashShopDailyListing.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<CashShopDailyDatabase> registration("CashShopDailyDatabase");
}

std::shared_ptr<CashShopDailyListing>
CashShopDailyDatabase::CreateDailyListing(std::function<void()> callback) const
{
    std::vector<std::shared_ptr<CashShopListing>> candidates;
    std::vector<std::shared_ptr<CashShopSkinListing>> skins;
    // Both lists hold just what passed CanBeDailyListing, so the variants for other heroes can't
    // bring in a skin the player already owns.
    for (const auto& listing : Items) {
        if (!listing->CanBeDailyListing())
            continue;
        candidates.push_back(listing);
        if (auto skin = std::dynamic_pointer_cast<CashShopSkinListing>(listing))
            skins.push_back(std::move(skin));
    }
    if (candidates.empty())
        return nullptr;
    const auto chosen = FreshCopyOf(*Multiplayer::IListExtensions::GetRandom(candidates));
    std::vector<CashShopDailyListing::ListingHeroWrapper> variants{{0, chosen}};
    const auto* skin = dynamic_cast<const CashShopSkinListing*>(chosen.get());
    if (skin && !skin->SkinData->IsHeroGlobalCompatible() && skins.size() >= 2)
        for (const auto& hero : Service<IItemsService>().HeroesDB().AllHeroes) {
            // The parameter is generic because the test is used on the raw pointer skin as well as
            // on the shared pointers in skins.
            const auto fits = [&hero](const auto& listing) {
                return listing->SkinData->IsHeroCompatible(hero->guid);
            };
            // Heroes the chosen skin fits share its copy with the default variant. With two such
            // heroes and one other, the deal has four entries but two copies, and the constructor
            // relies on the equal pointers to discount each copy once.
            variants.push_back({hero->guid, fits(skin) ? chosen : FreshCopyOf(*DrawFitting(skins, fits))});
        }
    // The default range of 25 and 50 gives 25 to 49 percent.
    const int discount = Engine::World::Get().GetRandom().Int(DiscountRange[0], DiscountRange[1]);
    auto deal = std::make_shared<CashShopDailyListing>(std::move(variants), discount);
    deal->OnBuyCallback = std::move(callback);
    return deal;
}

std::shared_ptr<CashShopDailyListing>
CashShopDailyDatabase::GetDataFromSave(const CashShopDailyListingSave& save,
                                       std::function<void()> callback) const
{
    std::vector<CashShopDailyListing::ListingHeroWrapper> variants;
    // Entry i of both lists makes one variant, so three heroes with two listings can't be paired
    // and the save is refused.
    if (save.ListingGUIDs.empty() || save.ListingGUIDs.size() != save.CompatibleHeroes.size())
        return nullptr;
    for (size_t i = 0; i < save.ListingGUIDs.size(); ++i) {
        const auto listing = FindListing(Items, save.ListingGUIDs[i]);
        if (!listing)
            return nullptr;
        variants.push_back({save.CompatibleHeroes[i], FreshCopyOf(*listing)});
    }
    // The save holds the percentage and no price, so the discount comes off what the listing costs
    // now.
    auto deal = std::make_shared<CashShopDailyListing>(std::move(variants), save.Discount);
    deal->IsAvailable = save.IsAvailable;
    deal->OnBuyCallback = std::move(callback);
    return deal;
}

void CashShopDailyDatabase::Describe(Engine::Fields& f)
{
    f("Items", Items)("DiscountRange", DiscountRange)("ResetTime", ResetTime);
    f.Check(!Items.empty(), "Items", "at least one listing");
    f.Check(DiscountRange[0] >= 0 && DiscountRange[0] < DiscountRange[1] && DiscountRange[1] <= 100,
            "DiscountRange", "[from, below], in percent");
    for (const auto& listing : Items) // its copy would not know what it sells
        f.Check(!dynamic_cast<const CashShopRandomItemListing*>(listing.get()), "Items",
                "no listings that draw their item");
}

} // namespace Tovak
