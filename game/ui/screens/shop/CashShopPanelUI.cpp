/*
 * Does what the shop's panels have in common. A subclass stores its offer and calls Bind, which
 * hooks up the buttons, hides the panel if there is no offer, and otherwise draws and refreshes
 * it. A tap on the buy button goes through CanBuy to a question, and from there to the function
 * that Purchase returned. A tap on the info button hands GetContent to the popup.
 */
#include "game/ui/screens/shop/CashShopPanelUI.h"

#include "engine/content/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/items/IItemsService.h"
#include "game/liveops/shop/CashShopItemInfo.h"
#include "game/liveops/shop/CurrencyData.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/layout/AvailabilityManager.h"
#include "game/ui/framework/popups/IConfirmUIPanelService.h"
#include "game/ui/framework/popups/IErrorPopUpUIService.h"
#include "game/ui/screens/shop/CashShopInfoPopupUI.h"

namespace Tovak {

void CashShopPanelUI::Describe(Engine::Fields& f)
{
    f("frameImage", frameImage)("iconImage", iconImage)("priceText", priceText);
    f("listingLabelText", listingLabelText)("infoButton", infoButton);
    f("notEnoughGemsLocalizedString", notEnoughGemsLocalizedString);
}

void CashShopPanelUI::OnEnabled()
{
    // The popup is empty until the first Bind, and the panel may be enabled before that.
    if (infoPopup && HasOffer())
        Show(); // the language may have changed
}

void CashShopPanelUI::Bind(CashShopInfoPopupUI& popup)
{
    infoPopup = &popup;
    // Must be found before Refresh, as SetAvailable uses it.
    button = Find<ButtonWithFeedbacks>();
    // Bind runs again for each new offer; old listeners left in place would make one tap ask
    // twice.
    button->ClearAllListeners();
    button->AddListenerBeforeFeedbacks(this, &CashShopPanelUI::OnButtonHandler);
    infoButton->ClearAllListeners();
    infoButton->AddListenerBeforeFeedbacks(this, &CashShopPanelUI::OnInfoButtonHandler);
    Object().SetActive(HasOffer());
    if (!HasOffer())
        return;
    Show();
    Refresh();
}

void CashShopPanelUI::SetAvailable(bool available)
{
    if (auto* look = Find<AvailabilityManager>())
        look->SetAvailable(available);
    button->SetButtonInteractable(available);
}

void CashShopPanelUI::OnButtonHandler()
{
    if (!CanBuy())
        return Service<IErrorPopUpUIService>().ShowSingleButton(notEnoughGemsLocalizedString,
                                                                ButtonMessageType::OK, {}, true);
    const auto currency = Service<IItemsService>().GetCurrencyData(PaymentType::GEMS);
    // Purchase is called here, before the answer, and so captures the offer that the question
    // names.
    Service<IConfirmUIPanelService>().Ask(
        currency->BuyQuestion, {GetGoods(), priceText->Text()},
        [panel = Engine::Ref<CashShopPanelUI>(this), purchase = Purchase()] {
            purchase();
            // The panel may be gone when the answer comes; the purchase does not depend on it.
            if (panel)
                panel->Refresh();
        });
}

std::string CashShopPanelUI::GetGoods() const
{
    return listingLabelText ? listingLabelText->Text() : GetContent().label;
}

void CashShopPanelUI::OnInfoButtonHandler()
{
    const Content content = GetContent();
    infoPopup->Init(content.label, content.items);
}

} // namespace Tovak
