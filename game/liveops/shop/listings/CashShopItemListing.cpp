/*
 * Sells an item from a list that may hold one entry for each hero. Item chooses the entry anew at
 * each call from the hero now equipped, and both the preview and the sale ask it. Deliver takes
 * the payment and fills the inventory but does not report the sale, so a subclass can update its
 * own state before it calls OnBought.
 */
#include "game/liveops/shop/listings/CashShopItemListing.h"

#include "engine/content/Fields.h"
#include "engine/ui/Sprite.h"
#include "game/items/data/ItemData.h"
#include "game/items/inventory/Inventory.h"
#include "game/liveops/shop/CashShopItemInfo.h"
#include "game/liveops/shop/HeroVariant.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<CashShopItemListing> registration("CashShopItemListing");
}

std::shared_ptr<ItemData> CashShopItemListing::Item() const
{
    if (items.empty())
        return nullptr;
    // A single entry is sold to whoever plays, whatever its HeroGuid says.
    if (items.size() > 1) {
        const uint16_t hero = EquippedHeroGuid();
        for (const HeroCompatibleItemWrapper& item : items)
            if (hero != 0 && item.HeroGuid == hero)
                return item.ItemData;
    }
    // Without a match the first entry is used: with entries for heroes 7 and 9, hero 12 gets the
    // item of 7.
    return items.front().ItemData;
}

bool CashShopItemListing::Deliver()
{
    // Chosen once and kept, so the item that was checked before payment is the one that is added.
    const auto item = Item();
    if (!item || !Pay())
        return false;
    HeroInventory().AddItem(item, ItemCount);
    return true;
}

bool CashShopItemListing::Buy()
{
    if (!Deliver())
        return false;
    OnBought();
    return true;
}

std::vector<CashShopItemInfo> CashShopItemListing::GetContentInfo() const
{
    const auto item = Item();
    if (!item)
        return {};
    CashShopItemInfo info = item->GetShopItemInfo();
    info.Amount = std::to_string(ItemCount);
    return {info};
}

void CashShopItemListing::Describe(Engine::Fields& f)
{
    CashShopListing::Describe(f);
    f("items", items);
}

void CashShopItemListing::HeroCompatibleItemWrapper::Describe(Engine::Fields& f)
{
    f("HeroGuid", HeroGuid)("ItemData", ItemData);
    f.Check(ItemData != nullptr, "ItemData", "the name of an item");
}

} // namespace Tovak
