/*
 * Fills one row of the contents popup with an amount, a description and pictures, and ties its
 * button to ShowInfo. The popup reuses its rows, so Init sets each of them anew for the item it is
 * given.
 */
#include "game/ui/screens/shop/CashShopListingInfoUI.h"

#include "engine/content/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/items/data/ItemData.h"
#include "game/liveops/shop/CashShopItemInfo.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<CashShopListingInfoUI> registration("CashShopListingInfoUI");
}

void CashShopListingInfoUI::Describe(Engine::Fields& f)
{
    CeremonyWeaponSlotUI::Describe(f);
    f("countText", countText)("descriptionText", descriptionText)("iconImage", iconImage);
}

void CashShopListingInfoUI::Init(const CashShopItemInfo& info)
{
    // Keeps one tap from calling ShowInfo several times after the row was reused.
    weaponSlotButton->ClearAllListeners();
    weaponSlotButton->AddListenerBeforeFeedbacks(this, &CashShopListingInfoUI::ShowInfo);
    // The amount is text already: "3" becomes "3x".
    countText->SetText(info.Amount + "x");
    descriptionText->SetText(info.Description);
    iconImage->SetSprite(info.Sprite);
    itemData = info.ItemData;
    // Switched both ways, as the row's last item may have had a category when this one has none.
    categoryIconImage->Object().SetActive(info.CategorySprite != nullptr);
    categoryIconImage->SetSprite(info.CategorySprite);
}

void CashShopListingInfoUI::Enable(bool state)
{
    Object().SetActive(state);
}

} // namespace Tovak
