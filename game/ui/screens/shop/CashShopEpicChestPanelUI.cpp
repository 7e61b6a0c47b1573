/*
 * Shows the epic chest offer. Its name, pictures and price come from the listing inside the offer,
 * while availability and buying go through the offer itself. Init stores the offer before Bind
 * draws it, and Refresh later updates the button alone.
 */
#include "game/ui/screens/shop/CashShopEpicChestPanelUI.h"

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/liveops/shop/CashShopItemInfo.h"
#include "game/liveops/shop/offers/CashShopEpicChestListing.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<CashShopEpicChestPanelUI> registration("CashShopEpicChestPanelUI");
}

void CashShopEpicChestPanelUI::Init(std::shared_ptr<CashShopEpicChestListing> listing,
                                    CashShopInfoPopupUI& popup)
{
    epicChestListing = std::move(listing);
    Bind(popup);
}

void CashShopEpicChestPanelUI::Show()
{
    const CashShopListing& listing = *epicChestListing->Listing;
    frameImage->SetSprite(listing.ItemFrame);
    iconImage->SetSprite(listing.ItemIcon);
    listingLabelText->SetText(listing.GetLocalizedName());
    priceText->SetText(listing.GetItemCostString());
}

void CashShopEpicChestPanelUI::Refresh()
{
    // The shop refreshes this panel even when it was given no offer.
    if (epicChestListing)
        SetAvailable(epicChestListing->IsAvailable);
}

bool CashShopEpicChestPanelUI::CanBuy() const
{
    return epicChestListing->CanBuy();
}

std::function<void()> CashShopEpicChestPanelUI::Purchase() const
{
    // The copied pointer keeps this chest alive and unchanged if Init brings another one
    // meanwhile.
    return [chest = epicChestListing] { chest->Buy(); };
}

CashShopPanelUI::Content CashShopEpicChestPanelUI::GetContent() const
{
    return {epicChestListing->Listing->GetLocalizedName(), epicChestListing->Listing->GetContentInfo()};
}

} // namespace Tovak
