/*
 * Sells one skin for gems to a player who doesn't have it yet. Ownership is looked up in the
 * hero's inventory on each query, so this class keeps no sold flag of its own. Buying checks that
 * first, then takes the gems, adds the skin and tells the rest of the game. SkinData has to be set
 * before availability is asked for or anything is bought.
 */
#include "game/liveops/shop/listings/CashShopSkinListing.h"

#include "engine/content/Fields.h"
#include "engine/ui/Sprite.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/core/events/PlayerEvents.h"
#include "game/core/wallet/IResourcesService.h"
#include "game/items/data/SkinData.h"
#include "game/items/inventory/Inventory.h"
#include "game/liveops/shop/CashShopItemInfo.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<CashShopSkinListing> registration("CashShopSkinListing");
}

void CashShopSkinListing::OnValidate()
{
    ItemType = Missions::RewardType::SKIN;
    if (SkinData) {
        ItemName = SkinData->_name;
        LocalizedListingName = SkinData->LocalizedName;
        LocalizedListingDescription = SkinData->LocalizedDescription;
        ItemIcon = SkinData->InventoryIcon;
    }
    CashShopListing::OnValidate();
}

bool CashShopSkinListing::IsAvailable() const
{
    return CashShopListing::IsAvailable() && CanBeDailyListing();
}

bool CashShopSkinListing::CanBeDailyListing() const
{
    return !HeroInventory().ContainsSkin(SkinData->guid);
}

bool CashShopSkinListing::Buy()
{
    // Payment is tried last, so an unavailable listing costs nothing and a failed payment leaves
    // before anything is handed over. The cast drops a fraction of a gem.
    if (!IsAvailable() || !Service<IResourcesService>().TryPayWithGems(static_cast<int>(ItemCost)))
        return false;
    HeroInventory().AddItem(SkinData, ItemCount);
    // Sent after AddItem, so handlers run when the skin has been handed over.
    Service<IEventAggregator>().Invoke(this, OnCashShopSkinBoughtEventArgs{GUID});
    OnBought();
    return true;
}

std::vector<CashShopItemInfo> CashShopSkinListing::GetContentInfo() const
{
    CashShopItemInfo info = SkinData->GetShopItemInfo();
    info.Amount = std::to_string(ItemCount);
    return {info};
}

void CashShopSkinListing::Describe(Engine::Fields& f)
{
    CashShopListing::Describe(f);
    f("SkinData", SkinData)("Order", Order);
    f.Check(SkinData != nullptr, "SkinData", "the name of a skin");
}

} // namespace Tovak
