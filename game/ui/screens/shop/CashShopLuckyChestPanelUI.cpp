/*
 * Shows the lucky chest offer, of which only the price is drawn. The info popup gets a single
 * entry made from the panel's own texts and sprite, not a contents list from the offer. Init
 * stores the offer before Bind draws it, and Refresh follows its availability.
 */
#include "game/ui/screens/shop/CashShopLuckyChestPanelUI.h"

#include "engine/content/Fields.h"
#include "engine/text/Numbers.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/liveops/shop/CashShopItemInfo.h"
#include "game/liveops/shop/offers/CashShopLuckyChestListing.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<CashShopLuckyChestPanelUI> registration("CashShopLuckyChestPanelUI");
}

void CashShopLuckyChestPanelUI::Describe(Engine::Fields& f)
{
    CashShopPanelUI::Describe(f);
    f("luckyInfoLabelLocalized", luckyInfoLabelLocalized)("luckyInfoSprite", luckyInfoSprite);
    f("luckyInfoDescriptionLocalized", luckyInfoDescriptionLocalized);
}

void CashShopLuckyChestPanelUI::Init(std::shared_ptr<CashShopLuckyChestListing> listing,
                                     CashShopInfoPopupUI& popup)
{
    luckyChestListing = std::move(listing);
    Bind(popup);
}

void CashShopLuckyChestPanelUI::Show()
{
    priceText->SetText(Engine::FormatNumber(luckyChestListing->ItemCost));
}

void CashShopLuckyChestPanelUI::Refresh()
{
    // The shop may refresh the panel while it has no offer.
    if (luckyChestListing)
        SetAvailable(luckyChestListing->IsAvailable);
}

bool CashShopLuckyChestPanelUI::CanBuy() const
{
    return luckyChestListing->CanBuy();
}

std::function<void()> CashShopLuckyChestPanelUI::Purchase() const
{
    // Holds the chest itself, not the panel, so a later Init cannot change what is bought.
    return [chest = luckyChestListing] { chest->Buy(); };
}

CashShopPanelUI::Content CashShopLuckyChestPanelUI::GetContent() const
{
    // One entry stands for the whole chest; the popup's row turns its "1" into "1x".
    return {luckyInfoLabelLocalized.Get(),
            {{luckyInfoDescriptionLocalized.Get(), luckyInfoSprite, "1", nullptr, nullptr}}};
}

} // namespace Tovak
