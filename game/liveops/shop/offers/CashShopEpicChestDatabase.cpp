/*
 * Draws a box from ContainerList as the epic chest, or finds the saved one again by its GUID. A
 * new draw is written as a fresh save and goes through the loading path, so both kinds of offer
 * are set up in one place.
 */
#include "game/liveops/shop/offers/CashShopEpicChestDatabase.h"

#include "engine/content/Fields.h"
#include "game/core/utils/IListExtensions.h"
#include "game/liveops/shop/offers/CashShopEpicChestListing.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<CashShopEpicChestDatabase> registration("CashShopEpicChestDatabase");
}

std::shared_ptr<CashShopEpicChestListing>
CashShopEpicChestDatabase::GetEpicChestItem(std::function<void()> callback) const
{
    // The drawn entry is dereferenced at once, so ContainerList must not be empty here; Describe
    // checks for that.
    return GetDataFromSave({Multiplayer::IListExtensions::GetRandom(ContainerList)->GUID, true},
                           std::move(callback));
}

std::shared_ptr<CashShopEpicChestListing>
CashShopEpicChestDatabase::GetDataFromSave(const CashShopEpicChestListingSave& save,
                                           std::function<void()> callback) const
{
    const auto listing = FindListing(ContainerList, save.ListingGUID);
    if (!listing)
        return nullptr;
    auto chest = std::make_shared<CashShopEpicChestListing>();
    // The offer gets a copy, so what happens to it leaves the entry in ContainerList alone.
    chest->Listing = FreshCopyOf(*listing);
    chest->IsAvailable = save.IsAvailable;
    chest->OnBuyCallback = std::move(callback);
    return chest;
}

void CashShopEpicChestDatabase::Describe(Engine::Fields& f)
{
    f("ContainerList", ContainerList)("ResetTime", ResetTime);
    f.Check(!ContainerList.empty(), "ContainerList", "at least one box");
}

void CashShopEpicChestListingSave::Describe(Engine::Fields& f)
{
    f("ListingGUID", ListingGUID)("IsAvailable", IsAvailable);
}

} // namespace Tovak
