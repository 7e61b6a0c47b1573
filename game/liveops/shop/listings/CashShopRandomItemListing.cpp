/*
 * Draws an item from availableListings, offers it until the reset time and then draws again.
 * InitNew makes a draw, InitFromSave brings back an earlier one, and Update replaces it once its
 * time is up. The result lies in the inherited items, either as one entry for everybody or as one
 * for each hero, and Item picks from it. A purchase closes the offer until the next draw unless it
 * may be bought repeatedly.
 */
#include "game/liveops/shop/listings/CashShopRandomItemListing.h"

#include "engine/content/Fields.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/core/time/DateTimeUtils.h"
#include "game/core/time/Now.h"
#include "game/items/IItemsService.h"
#include "game/items/data/HeroData.h"
#include "game/items/data/HeroesDB.h"
#include "game/items/data/SkinData.h"
#include "game/items/inventory/Inventory.h"
#include "game/liveops/shop/CashShopItemInfo.h"
#include "game/liveops/shop/HeroVariant.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<CashShopRandomItemListing> registration("CashShopRandomItemListing");

// Items other than skins never count as owned, and neither does null, since the cast then gives
// null.
bool IsOwnedSkin(const ItemData* item, const Inventory& inventory)
{
    return dynamic_cast<const SkinData*>(item) && inventory.ContainsSkin(item->guid);
}

} // namespace

void CashShopRandomItemListing::InitNew()
{
    expirationTime = DateTimeUtils::GetExpirationTime(resetTime, Now());
    isAvailable = true;

    // Both lists leave out owned skins; skins is the part of candidates from which heroes can be
    // given a substitute.
    std::vector<std::shared_ptr<ItemData>> candidates;
    std::vector<std::shared_ptr<SkinData>> skins;
    for (const auto& item : availableListings) {
        if (IsOwnedSkin(item.get(), HeroInventory()))
            continue;
        candidates.push_back(item);
        if (auto skin = std::dynamic_pointer_cast<SkinData>(item))
            skins.push_back(std::move(skin));
    }
    // When the player owns everything on offer, the draw falls back to the full list so that there
    // is still something to show; CanBeDailyListing then reports it as not for sale.
    const auto drawn =
        Multiplayer::IListExtensions::GetRandom(candidates.empty() ? availableListings : candidates);
    items.clear();
    const auto skin = std::dynamic_pointer_cast<SkinData>(drawn);
    // A skin bound to certain heroes is spread over all heroes, provided there is another unowned
    // skin to swap in. Anything else becomes a single entry with guid 0.
    if (skin && !skin->IsHeroGlobalCompatible() && skins.size() >= 2) {
        for (const auto& hero : Service<IItemsService>().HeroesDB().AllHeroes) {
            const auto fits = [&hero](const auto& other) { return other->IsHeroCompatible(hero->guid); };
            // A hero whom the drawn skin fits keeps it. The others get a draw of their own from
            // the unowned skins, so two heroes may see different offers.
            items.push_back({hero->guid, fits(skin) ? skin : DrawFitting(skins, fits)});
        }
    } else
        items.push_back({0, drawn});
    OnListingUpdated();
}

void CashShopRandomItemListing::InitFromSave(const RandomItemListingSave& save)
{
    // An invalid saved time turns into the default one, which is long past, so Update below draws
    // anew.
    expirationTime = save.expirationTime.IsValid() ? DateTime(save.expirationTime) : DateTime();
    isAvailable = save.isAvailable;
    items.clear();
    // The two saved lists run in parallel, and the loop ends with the shorter. An item that is no
    // longer in availableListings is skipped together with its hero.
    for (size_t i = 0; i < save.currentItemGUIDs.size() && i < save.listingCompatibleHeroes.size(); ++i) {
        // Searches from the back, so of several items with the same guid the last one is taken.
        const auto item =
            std::find_if(availableListings.rbegin(), availableListings.rend(),
                         [guid = save.currentItemGUIDs[i]](const auto& one) { return one->guid == guid; });
        if (item != availableListings.rend())
            items.push_back({save.listingCompatibleHeroes[i], *item});
    }
    if (items.empty()) // what it sold is gone
        expirationTime = DateTime();
    // Comes after the items and the time are restored, because it may replace both.
    Update();
    OnListingUpdated();
}

bool CashShopRandomItemListing::Update()
{
    // Sooner than it was said to, should the clock have been put back.
    expirationTime = std::min(expirationTime, DateTimeUtils::GetExpirationTime(resetTime, Now()));
    // The exact moment of expiry already counts as over. If the saved end is three days away but
    // the reset time gives five hours, the line above has cut it to five hours.
    if (Now() < expirationTime)
        return false;
    InitNew();
    return true;
}

RandomItemListingSave CashShopRandomItemListing::GetSave() const
{
    RandomItemListingSave save;
    if (items.empty())
        return save;
    save.listingGUID = GUID;
    save.expirationTime = expirationTime;
    save.isAvailable = isAvailable;
    // Writes both lists in step, so that entry i of one belongs to entry i of the other when they
    // are read back.
    for (const HeroCompatibleItemWrapper& item : items) {
        save.listingCompatibleHeroes.push_back(item.HeroGuid);
        save.currentItemGUIDs.push_back(item.ItemData->guid);
    }
    return save;
}

bool CashShopRandomItemListing::IsAvailable() const
{
    // Adds to the price check that there is an item and that it is not sold out.
    return CashShopListing::IsAvailable() && Item() && CanBeDailyListing();
}

bool CashShopRandomItemListing::CanBeDailyListing() const
{
    // A skin the player has come to own since the draw closes the offer too, even if it was not
    // bought here.
    return isAvailable && !IsOwnedSkin(Item().get(), HeroInventory());
}

bool CashShopRandomItemListing::Buy()
{
    if (!IsAvailable() || !Deliver())
        return false;
    // Set after delivery, so a failed payment leaves the offer open, and before OnBought, so the
    // callback already sees the new state.
    isAvailable = canBuyMultipleTimes;
    OnBought();
    return true;
}

std::shared_ptr<Engine::Sprite> CashShopRandomItemListing::GetItemFrame() const
{
    // The frame, like the name and description below, comes from the item drawn and not from the
    // listing's own fields, and so changes with the equipped hero.
    const auto item = Item();
    return item ? item->shopSmallFrame : nullptr;
}

std::string CashShopRandomItemListing::GetLocalizedName() const
{
    const auto item = Item();
    return item ? item->LocalizedName.Get() : "";
}

std::string CashShopRandomItemListing::GetLocalizedDescription() const
{
    const auto item = Item();
    return item ? item->LocalizedDescription.Get() : "";
}

void CashShopRandomItemListing::Describe(Engine::Fields& f)
{
    CashShopItemListing::Describe(f);
    f("availableListings", availableListings)("resetTime", resetTime);
    f("canBuyMultipleTimes", canBuyMultipleTimes);
    // InitNew draws from this list even when nothing unowned is left, so it must not be empty.
    f.Check(!availableListings.empty(), "availableListings", "at least one item");
}

void RandomItemListingSave::Describe(Engine::Fields& f)
{
    f("listingGUID", listingGUID)("listingCompatibleHeroes", listingCompatibleHeroes);
    f("expirationTime", expirationTime)("isAvailable", isAvailable)("currentItemGUIDs", currentItemGUIDs);
}

} // namespace Tovak
