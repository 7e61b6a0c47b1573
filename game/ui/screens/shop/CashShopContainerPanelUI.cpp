#include "game/ui/screens/shop/CashShopContainerPanelUI.h"

#include "engine/ui/Image.h"
#include "engine/ui/Sprite.h"
#include "game/liveops/shop/listings/CashShopContainerListing.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<CashShopContainerPanelUI> registration("CashShopContainerPanelUI");
}

void CashShopContainerPanelUI::Init(std::shared_ptr<CashShopContainerListing> listing,
                                    CashShopInfoPopupUI& popup)
{
    this->listing = std::move(listing);
    Bind(popup);
}

void CashShopContainerPanelUI::Show()
{
    CashShopListingPanelUI::Show();
    frameImage->SetSprite(listing->ItemDailyFrame);
}

} // namespace Tovak
