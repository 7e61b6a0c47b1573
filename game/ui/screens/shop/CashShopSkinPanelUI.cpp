#include "game/ui/screens/shop/CashShopSkinPanelUI.h"

#include "game/liveops/shop/listings/CashShopSkinListing.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<CashShopSkinPanelUI> registration("CashShopSkinPanelUI");
}

void CashShopSkinPanelUI::Init(std::shared_ptr<CashShopSkinListing> listing, CashShopInfoPopupUI& popup)
{
    this->listing = std::move(listing);
    Bind(popup);
}

void CashShopSkinPanelUI::Refresh()
{
    if (listing)
        SetAvailable(listing->CanBeDailyListing());
}

} // namespace Tovak
