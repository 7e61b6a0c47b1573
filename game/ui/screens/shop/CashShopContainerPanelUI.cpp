/*
 * Shows a listing as its base panel does, but in the listing's daily frame.
 */
#include "game/ui/screens/shop/CashShopContainerPanelUI.h"

#include "engine/ui/Image.h"
#include "engine/ui/Sprite.h"
#include "game/liveops/shop/listings/CashShopListing.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<CashShopContainerPanelUI> registration("CashShopContainerPanelUI");
}

void CashShopContainerPanelUI::Show()
{
    // Must come first, since it sets the ordinary frame.
    CashShopListingPanelUI::Show();
    frameImage->SetSprite(listing->ItemDailyFrame);
}

} // namespace Tovak
