/*
 * Sells the special offer for gems and puts the items into the inventory. CanBuy only looks at the
 * balance; the gems are taken in Buy, which can still fail and then leaves the offer on sale.
 */
#include "game/liveops/shop/offers/CashShopSpecialListing.h"

#include "engine/content/Fields.h"
#include "engine/scene/SceneObject.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/core/wallet/IResourcesService.h"
#include "game/items/data/ItemData.h"
#include "game/items/inventory/Inventory.h"

namespace Tovak {

bool CashShopSpecialListing::CanBuy() const
{
    return IsAvailable && Service<IResourcesService>().HasEnoughGems(ItemCost);
}

void CashShopSpecialListing::Buy()
{
    Sell([this] {
        // Paid before anything is added, so a refused payment gives no items. ItemCost covers all
        // ItemCount copies and isn't multiplied.
        if (!Service<IResourcesService>().TryPayWithGems(ItemCost))
            return false;
        const auto& master = Service<IMasterManagerService>();
        master.Dazu()->Find<Inventory>()->AddItem(ItemData, ItemCount);
        return true;
    });
}

CashShopSpecialListingSave CashShopSpecialListing::GetSave() const
{
    // The sprite is left out because the database picks it again from the item.
    return {ItemData->guid, ItemCount, ItemCost, PaymentType, IsAvailable};
}

void CashShopSpecialListingSave::Describe(Engine::Fields& f)
{
    f("ItemDataGUID", ItemDataGUID)("ItemCount", ItemCount)("ItemCost", ItemCost);
    f("PaymentType", PaymentType)("IsAvailable", IsAvailable);
}

} // namespace Tovak
