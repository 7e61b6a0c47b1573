/*
 * Describes the fields that all items share and builds the shop's view of an item from them. The
 * category picture comes from the items service, so that service must be available when either is
 * asked for.
 */
#include "game/items/data/ItemData.h"

#include "engine/content/Fields.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/items/IItemsService.h"
#include "game/items/data/CurrencyData.h"
#include "game/liveops/shop/CashShopItemInfo.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<ItemData> registration("ItemData");
const Engine::RegisterAsset<ItemsSystem::CurrencyData> counted("ItemsSystem.CurrencyData");

} // namespace

std::shared_ptr<Engine::Sprite> ItemData::CategoryIcon() const
{
    return Service<IItemsService>().GetItemCategoryIcon(this);
}

CashShopItemInfo ItemData::GetShopItemInfo()
{
    // An empty owner with a raw pointer makes a shared_ptr that counts no references: it deletes
    // nothing at its end, but it doesn't keep the item alive either.
    const std::shared_ptr<ItemData> itself(std::shared_ptr<void>(), this); // the content owns it
    return {LocalizedName.Get(), InventoryIcon, "", CategoryIcon(), itself};
}

void ItemData::Describe(Engine::Fields& f)
{
    f("guid", guid)("Name", _name)("LocalizedName", LocalizedName)("Description", Description);
    f("LocalizedDescription", LocalizedDescription)("InventoryIcon", InventoryIcon);
    f("shopSmallFrame", shopSmallFrame)("InfoFrame", InfoFrame)("HideInInventory", HideInInventory);
    f("DontShowRewardInfo", DontShowRewardInfo);
    f("floatingTextDropColorGrandient", floatingTextDropColorGrandient);
    f("floatingTextDropSpriteName", floatingTextDropSpriteName);
    // 0 stays free to mean no item, as SkinData::GetModel takes it for no hero.
    f.Check(guid != 0, "guid", "the item's own number, above 0");
}

} // namespace Tovak
