/*
 * Ties a skin panel's availability to the same check on its listing that the daily panel makes.
 */
#include "game/ui/screens/shop/CashShopSkinPanelUI.h"

#include "game/liveops/shop/listings/CashShopListing.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<CashShopSkinPanelUI> registration("CashShopSkinPanelUI");
}

void CashShopSkinPanelUI::Refresh()
{
    // Panels left without a skin are refreshed too.
    if (listing)
        SetAvailable(listing->CanBeDailyListing());
}

} // namespace Tovak
