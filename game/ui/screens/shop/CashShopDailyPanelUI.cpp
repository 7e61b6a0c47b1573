/*
 * Shows one daily deal with its discount and the time it has left. Init stores the deal and its
 * expiry, Bind hooks up the buttons and draws, and ShowTime fills in the timer. Name, pictures and
 * price come from the listing inside the deal, while buying goes through the deal itself.
 */
#include "game/ui/screens/shop/CashShopDailyPanelUI.h"

#include "engine/content/Fields.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/liveops/ICashShopService.h"
#include "game/liveops/shop/CashShopItemInfo.h"
#include "game/liveops/shop/offers/CashShopDailyListing.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<CashShopDailyPanelUI> registration("CashShopDailyPanelUI");
}

void CashShopDailyPanelUI::Describe(Engine::Fields& f)
{
    CashShopTimedPanelUI::Describe(f);
    f("bonusText", bonusText)("localizedBonusText", localizedBonusText);
}

void CashShopDailyPanelUI::Init(std::shared_ptr<CashShopDailyListing> listing, CashShopInfoPopupUI& popup)
{
    dailyListing = std::move(listing);
    // Set before Bind, which may enable the panel and so start the timer that reads it.
    expireTime = Service<ICashShopService>().DailyExpireTime();
    Bind(popup);
    // Without this a deal that arrives while the shop is open could show the old time for up to 30
    // seconds.
    ShowTime();
}

void CashShopDailyPanelUI::Show()
{
    const CashShopListing& listing = *dailyListing->Listing();
    frameImage->SetSprite(listing.ItemDailyFrame);
    iconImage->SetSprite(listing.ItemIcon);
    listingLabelText->SetText(listing.GetLocalizedName());
    bonusText->SetText(localizedBonusText, {dailyListing->Discount});
    priceText->SetText(listing.GetItemCostString());
}

void CashShopDailyPanelUI::Refresh()
{
    if (dailyListing) // he may own the outfit by now
        SetAvailable(dailyListing->IsAvailable && dailyListing->Listing()->CanBeDailyListing());
}

bool CashShopDailyPanelUI::CanBuy() const
{
    return dailyListing->CanBuy();
}

std::function<void()> CashShopDailyPanelUI::Purchase() const
{
    return [deal = dailyListing] { deal->Buy(); };
}

CashShopPanelUI::Content CashShopDailyPanelUI::GetContent() const
{
    const CashShopListing& listing = *dailyListing->Listing();
    return {listing.GetLocalizedDescription(), listing.GetContentInfo()};
}

} // namespace Tovak
