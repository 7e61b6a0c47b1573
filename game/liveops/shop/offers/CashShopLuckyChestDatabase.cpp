/*
 * Makes the lucky chest offer, either at the price set in this asset or as it was saved. A new
 * offer is written as a save first, so both go through the same setup.
 */
#include "game/liveops/shop/offers/CashShopLuckyChestDatabase.h"

#include "engine/content/Fields.h"
#include "game/liveops/shop/offers/CashShopLuckyChestListing.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<CashShopLuckyChestDatabase> registration("CashShopLuckyChestDatabase");
}

std::shared_ptr<CashShopLuckyChestListing>
CashShopLuckyChestDatabase::GetLuckyChestItem(std::function<void()> callback) const
{
    // The save keeps its price as a float, and an int variable can't go into a braced float
    // without the cast.
    return GetDataFromSave({static_cast<float>(ItemCost), PaymentType::GEMS, true}, std::move(callback));
}

std::shared_ptr<CashShopLuckyChestListing>
CashShopLuckyChestDatabase::GetDataFromSave(const CashShopLuckyChestListingSave& save,
                                            std::function<void()> callback) const
{
    auto chest = std::make_shared<CashShopLuckyChestListing>();
    // The price comes from the save, so a later change to this asset's ItemCost doesn't touch an
    // offer already made.
    chest->ItemCost = save.ItemCost;
    chest->PaymentType = save.PaymentType;
    chest->IsAvailable = save.IsAvailable;
    chest->OnBuyCallback = std::move(callback);
    return chest;
}

void CashShopLuckyChestDatabase::Describe(Engine::Fields& f)
{
    f("ItemCost", ItemCost)("ResetTime", ResetTime);
    f.Check(ItemCost > 0, "ItemCost", "a price in gems");
}

} // namespace Tovak
