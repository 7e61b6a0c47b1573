/*
 * Supplies what the kinds of listing share: the GUID, the price, the payment and the report of a
 * sale. A subclass's Buy is expected to call Pay, stop if it fails, hand over the goods and call
 * OnBought last. OnValidate runs when the asset is enabled, so the GUID follows from the fields
 * and is not among those described.
 */
#include "game/liveops/shop/listings/CashShopListing.h"

#include "engine/content/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Numbers.h"
#include "engine/ui/Sprite.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/core/wallet/IResourcesService.h"
#include "game/items/inventory/Inventory.h"
#include "game/liveops/shop/CashShopItemInfo.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<CashShopListing> registration("CashShopListing");
}

void CashShopListing::OnValidate()
{
    // Without a name the GUID stays as it is.
    if (ItemName.empty())
        return;
    std::string name = ItemName;
    std::erase_if(name, [](unsigned char letter) { return std::isspace(letter); });
    // "Big Pack" becomes "CSL_BigPack_", the name of the payment type and "_01". Changing the name
    // or the payment type changes the GUID, and saves that hold the old one no longer match.
    GUID = "CSL_" + name + "_" + std::string(Engine::NameOf(PaymentType)) + "_01";
}

std::string CashShopListing::GetItemCostString() const
{
    return Engine::FormatNumber(ItemCost);
}

bool CashShopListing::IsAvailable() const
{
    // Cuts the fraction just as Pay does, so the check and the charge agree on the amount.
    return Service<IResourcesService>().HasEnoughCurrency(PaymentType, static_cast<int>(ItemCost));
}

std::vector<CashShopItemInfo> CashShopListing::GetContentInfo() const
{
    return {};
}

Inventory& CashShopListing::HeroInventory()
{
    return *Service<IMasterManagerService>().Dazu()->Find<Inventory>();
}

bool CashShopListing::Pay() const
{
    return Service<IResourcesService>().TryPayWithCurrency(PaymentType, static_cast<int>(ItemCost));
}

void CashShopListing::OnBought() const
{
    // The callback may be empty, as it is in a fresh copy, and calling an empty std::function
    // throws.
    if (OnBuyCallback)
        OnBuyCallback();
}

void CashShopListing::Describe(Engine::Fields& f)
{
    f("ItemName", ItemName)("LocalizedListingName", LocalizedListingName);
    f("LocalizedListingDescription", LocalizedListingDescription)("ItemType", ItemType);
    f("PaymentType", PaymentType)("ItemCost", ItemCost)("ItemCount", ItemCount);
    f("ItemIcon", ItemIcon)("ItemFrame", ItemFrame)("ItemDailyFrame", ItemDailyFrame);
    f.Check(ItemCost >= 0, "ItemCost", "a price, 0 or more");
    f.Check(ItemCount > 0, "ItemCount", "at least 1");
}

} // namespace Tovak
