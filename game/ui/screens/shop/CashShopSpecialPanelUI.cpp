/*
 * Shows a timed offer of several copies of one item. Background, count and price come from the
 * offer, while icon, category and name come from its item. Init sets the offer and its expiry
 * before Bind and ShowTime read them.
 */
#include "game/ui/screens/shop/CashShopSpecialPanelUI.h"

#include "engine/content/Fields.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/items/data/ItemData.h"
#include "game/liveops/ICashShopService.h"
#include "game/liveops/shop/CashShopItemInfo.h"
#include "game/liveops/shop/offers/CashShopSpecialListing.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<CashShopSpecialPanelUI> registration("CashShopSpecialPanelUI");
}

void CashShopSpecialPanelUI::Describe(Engine::Fields& f)
{
    CashShopTimedPanelUI::Describe(f);
    f("categoryImage", categoryImage)("countText", countText);
}

void CashShopSpecialPanelUI::Init(std::shared_ptr<CashShopSpecialListing> listing, CashShopInfoPopupUI& popup)
{
    specialListing = std::move(listing);
    // Bind may enable the panel and start its timer, so the expiry has to be there first.
    expireTime = Service<ICashShopService>().SpecialExpireTime();
    Bind(popup);
    ShowTime();
}

void CashShopSpecialPanelUI::Show()
{
    const ItemData& item = *specialListing->ItemData;
    frameImage->SetSprite(specialListing->backgroundSprite);
    iconImage->SetSprite(item.InventoryIcon);
    const auto category = item.CategoryIcon();
    // An item may have no category, and the panel is reused, so the picture is switched both ways.
    categoryImage->Object().SetActive(category != nullptr);
    categoryImage->SetSprite(category);
    listingLabelText->SetText(item.LocalizedName);
    // A count of 3 reads "x3".
    countText->SetText("x" + std::to_string(specialListing->ItemCount));
    priceText->SetText(std::to_string(specialListing->ItemCost));
}

void CashShopSpecialPanelUI::Refresh()
{
    if (specialListing)
        SetAvailable(specialListing->IsAvailable);
}

bool CashShopSpecialPanelUI::CanBuy() const
{
    return specialListing->CanBuy();
}

std::function<void()> CashShopSpecialPanelUI::Purchase() const
{
    return [offer = specialListing] { offer->Buy(); };
}

std::string CashShopSpecialPanelUI::GetGoods() const
{
    // Takes the text that Show has written, so that an item named Sword with a count of 3 is asked
    // about as "Sword x3".
    return CashShopPanelUI::GetGoods() + " " + countText->Text();
}

CashShopPanelUI::Content CashShopSpecialPanelUI::GetContent() const
{
    CashShopItemInfo info = specialListing->ItemData->GetShopItemInfo();
    // Plain digits, because the popup's row adds its own "x".
    info.Amount = std::to_string(specialListing->ItemCount);
    return {specialListing->ItemData->LocalizedName.Get(), {info}};
}

} // namespace Tovak
