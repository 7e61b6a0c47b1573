/*
 * Sells a box of any type and quality for gems and opens it on the spot. The base class takes the
 * offer off sale first and puts it back when the purchase returns false.
 */
#include "game/liveops/shop/offers/CashShopLuckyChestListing.h"

#include "engine/content/Fields.h"
#include "game/core/ServiceProvider.h"
#include "game/core/wallet/IResourcesService.h"
#include "game/items/containers/Container.h"
#include "game/items/containers/IContainerService.h"

namespace Tovak {

bool CashShopLuckyChestListing::CanBuy() const
{
    return IsAvailable && Service<IResourcesService>().HasEnoughGems(static_cast<int>(ItemCost));
}

void CashShopLuckyChestListing::Buy()
{
    Sell([this] {
        auto& boxes = Service<IContainerService>();
        // The box is looked up before the payment, so a player isn't charged when there is none to
        // give.
        if (!boxes.GetContainerOriginal(ContainerType::ANY, WeaponQuality::ANY) ||
            !Service<IResourcesService>().TryPayWithGems(static_cast<int>(ItemCost)))
            return false;
        boxes.CreateContainer(ContainerType::ANY, WeaponQuality::ANY, true)->Open();
        return true;
    });
}

void CashShopLuckyChestListingSave::Describe(Engine::Fields& f)
{
    f("ItemCost", ItemCost)("PaymentType", PaymentType)("IsAvailable", IsAvailable);
}

} // namespace Tovak
