/*
 * Sells ItemCount dollars for ItemCost gems, and derives the name and type of the pack instead of
 * leaving them to the content. The wallet is charged first, and a refusal ends the purchase with
 * nothing added.
 */
#include "game/liveops/shop/listings/CashShopDollarListing.h"

#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/core/wallet/IResourcesService.h"
#include "game/liveops/ICashShopService.h"
#include "game/liveops/shop/CashShopInfoDatabase.h"
#include "game/liveops/shop/CashShopItemInfo.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<CashShopDollarListing> registration("CashShopDollarListing");
}

void CashShopDollarListing::OnValidate()
{
    // Must precede the base call, which builds the GUID from the name: a count of 500 gives "500
    // Dollars" and a GUID that starts with "CSL_500Dollars_".
    ItemName = std::to_string(ItemCount) + " Dollars";
    ItemType = Missions::RewardType::DOLLARS;
    CashShopListing::OnValidate();
}

bool CashShopDollarListing::Buy()
{
    auto& wallet = Service<IResourcesService>();
    // The cast drops the fraction, so a cost of 9.5 takes 9 gems.
    if (!wallet.TryPayWithGems(static_cast<int>(ItemCost)))
        return false;
    wallet.AddDollars(ItemCount);
    OnBought();
    return true;
}

std::vector<CashShopItemInfo> CashShopDollarListing::GetContentInfo() const
{
    CashShopItemInfo info = Service<ICashShopService>().InfoDatabase().GetDollarsInfo();
    info.Amount = std::to_string(ItemCount);
    return {info};
}

} // namespace Tovak
