/*
 * Fills one shop entry from its listing and leads a press on it to a purchase. OnStart sets what
 * depends on the currency and connects the buttons and the listing's update event, while Refresh
 * redraws what can change with the offer. Refresh does nothing until Init has supplied the popup,
 * so Init must be called once before the entry shows its offer. A press checks availability, asks
 * the player, and buys when he agrees, provided the listing still holds the same item.
 */
#include "game/ui/screens/shop/CashShopUIListing.h"

#include "engine/content/Fields.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/items/IItemsService.h"
#include "game/liveops/shop/CashShopItemInfo.h"
#include "game/liveops/shop/CurrencyData.h"
#include "game/liveops/shop/listings/CashShopListing.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/layout/AvailabilityManager.h"
#include "game/ui/framework/popups/IConfirmUIPanelService.h"
#include "game/ui/framework/popups/IErrorPopUpUIService.h"
#include "game/ui/screens/shop/CashShopInfoPopupUI.h"

namespace Tovak {

namespace {

const Engine::RegisterComponent<CashShopUIListing> registration("CashShopUIListing");

// The first item stands for the whole content, and empty content gives null. The buy handler
// compares two such results by pointer, so it tests for the same object and not for equal values.
std::shared_ptr<ItemData> ItemOf(const CashShopListing& listing) // or none
{
    const auto content = listing.GetContentInfo();
    return content.empty() ? nullptr : content.front().ItemData;
}

} // namespace

void CashShopUIListing::Describe(Engine::Fields& f)
{
    f("listing", listing)("frameImage", frameImage)("iconImage", iconImage)("currencyImage", currencyImage);
    f("labelText", labelText)("costText", costText)("countText", countText);
    f("listingButton", listingButton)("infoButton", infoButton)("availabilityManager", availabilityManager);
}

void CashShopUIListing::OnStart()
{
    // Without a listing the buttons get no handlers, which is why the handlers can use the listing
    // without testing it.
    if (!listing)
        return;
    const auto currency = Service<IItemsService>().GetCurrencyData(listing->PaymentType);
    costText->SetColor(currency->CurrencyColor.Get());
    costText->SetText(listing->GetItemCostString());
    currencyImage->SetSprite(currency->CurrencySprite);
    notEnoughCurrencyLocalizedString = currency->NotEnoughCurrencyLocalizedString;
    buyQuestion = currency->BuyQuestion;
    listingButton->AddListenerBeforeFeedbacks(this, &CashShopUIListing::OnListingButtonHandler);
    infoButton->AddListenerBeforeFeedbacks(this, &CashShopUIListing::OnInfoButtonHandler);
    listing->OnListingUpdated.Add(this, &CashShopUIListing::Refresh);
}

void CashShopUIListing::Init(CashShopInfoPopupUI& popup)
{
    // Stored before the call below, because Refresh returns at once while the popup is unset.
    infoPopup = &popup;
    Refresh();
}

void CashShopUIListing::Refresh()
{
    if (!listing || !infoPopup)
        return;
    // One answer drives both the look and the button, so an entry that is shown as unavailable
    // cannot be pressed.
    const bool offered = listing->CanBeDailyListing();
    availabilityManager->SetAvailable(offered);
    listingButton->SetButtonInteractable(offered);
    frameImage->SetSprite(listing->GetItemFrame());
    labelText->SetText(listing->GetLocalizedName());
    countText->SetText("x" + std::to_string(listing->ItemCount));
    const auto content = listing->GetContentInfo();
    // The first content item gives the picture; a listing with no content falls back on its own
    // icon.
    iconImage->SetSprite(content.empty() ? listing->ItemIcon : content.front().Sprite);
}

void CashShopUIListing::OnListingButtonHandler()
{
    // Asked again at the press, since the state may have changed after the last Refresh. A refusal
    // ends here with the currency's own message, and no question is put.
    if (!listing->IsAvailable())
        return Service<IErrorPopUpUIService>().ShowSingleButton(notEnoughCurrencyLocalizedString,
                                                                ButtonMessageType::OK, {}, true);
    // Holds its own share of the listing and the item of this moment, so it does not depend on
    // this component when the answer comes. If the question was put for item A and the listing has
    // moved on to item B, the comparison fails and nothing is bought. If the content was empty
    // both times, null equals null and the purchase goes ahead.
    const auto buy = [bought = listing, item = ItemOf(*listing)] {
        if (ItemOf(*bought) == item) // it may sell something else by now
            bought->Buy();
    };
    // The words are taken from the labels, so the player confirms what he saw: a label "Key" with
    // a count of 3 is asked about as "Key x3".
    Service<IConfirmUIPanelService>().Ask(
        buyQuestion, {labelText->Text() + " " + countText->Text(), costText->Text()}, buy);
}

void CashShopUIListing::OnInfoButtonHandler()
{
    infoPopup->Init(listing->GetLocalizedName(), listing->GetContentInfo());
}

} // namespace Tovak
