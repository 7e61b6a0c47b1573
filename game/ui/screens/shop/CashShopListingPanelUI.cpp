/*
 * Draws and buys a plain listing for the container, dollar and skin panels. Init stores the
 * listing before Bind, because Bind asks HasOffer and then draws from it.
 */
#include "game/ui/screens/shop/CashShopListingPanelUI.h"

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/liveops/shop/CashShopItemInfo.h"
#include "game/liveops/shop/listings/CashShopListing.h"

namespace Tovak {

void CashShopListingPanelUI::Init(std::shared_ptr<CashShopListing> listing, CashShopInfoPopupUI& popup)
{
    this->listing = std::move(listing);
    Bind(popup);
}

void CashShopListingPanelUI::Show()
{
    frameImage->SetSprite(listing->ItemFrame);
    iconImage->SetSprite(listing->ItemIcon);
    // Without a label, GetGoods takes the name from GetContent instead.
    if (listingLabelText)
        listingLabelText->SetText(listing->GetLocalizedName());
    priceText->SetText(listing->GetItemCostString());
}

bool CashShopListingPanelUI::CanBuy() const
{
    return listing->IsAvailable();
}

std::function<void()> CashShopListingPanelUI::Purchase() const
{
    // Copying the pointer fixes the purchase to this listing, whatever the panel holds later.
    return [bought = listing] { bought->Buy(); };
}

CashShopPanelUI::Content CashShopListingPanelUI::GetContent() const
{
    return {listing->GetLocalizedName(), listing->GetContentInfo()};
}

} // namespace Tovak
