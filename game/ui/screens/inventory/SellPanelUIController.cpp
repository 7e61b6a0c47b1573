/*
 * Sells copies of one item for dollars. Show keeps the item, the callback and the rate, then Init
 * sets the slider to the copies owned; each move of the slider updates the texts and the confirm
 * button. Confirming takes the copies, pays for them and saves, and the panel stays open for
 * another sale while copies remain. Every way of closing goes through Disable, which tells the
 * caller whether all were sold.
 */
#include "game/ui/screens/inventory/SellPanelUIController.h"

#include "engine/content/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/core/ServiceProvider.h"
#include "game/core/wallet/IResourcesService.h"
#include "game/items/IItemsService.h"
#include "game/items/owned/Item.h"
#include "game/online/ISaveService.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<SellPanelUIController> registration("SellPanelUIController");
}

void SellPanelUIController::Describe(Engine::Fields& f)
{
    f("backgroundButton", backgroundButton)("slider", slider)("confirmButton", confirmButton);
    f("cancelButton", cancelButton)("closeButton", closeButton)("dollarsText", dollarsText);
    f("amountText", amountText)("amountLocalizedString", amountLocalizedString);
    transition.Describe(f);
}

void SellPanelUIController::OnCreated()
{
    ServiceProvider::AddOrReplaceService<ISellPanelUIService>(this);
    slider->Changed.Add(this, &SellPanelUIController::OnSliderValueChanged);
    backgroundButton->Clicked.Add(this, [this] { Disable(false); });
    for (const auto& button : {closeButton, cancelButton})
        button->AddListenerBeforeFeedbacks(this, [this] { Disable(false); });
    confirmButton->AddListenerBeforeFeedbacks(this, &SellPanelUIController::OnConfirmButton);
}

void SellPanelUIController::OnDestroyed()
{
    // Another panel may have taken over the service since OnCreated; removing it unasked would
    // take away that one.
    if (ServiceProvider::FindService<ISellPanelUIService>() == this)
        ServiceProvider::RemoveService<ISellPanelUIService>();
}

void SellPanelUIController::Show(std::shared_ptr<Item> sold, std::function<void(bool soldAll)> OnClose)
{
    item = std::move(sold);
    OnCloseCallback = std::move(OnClose);
    PaymentType paymentType{};
    currentRate = Service<IItemsService>().GetSellRate(*item->ItemData, paymentType);
    Init();
    transition.Open();
}

void SellPanelUIController::Init()
{
    // The limit is set anew for each sale, as the copies owned have changed.
    slider->SetMax(static_cast<float>(item->Quantity()));
    slider->SetValue(0);
    // Called directly so that the texts and the button are right even if the slider already stood
    // at 0 and reports no change.
    OnSliderValueChanged(0);
}

void SellPanelUIController::OnSliderValueChanged(float value)
{
    // With 3 of 10 copies chosen at a rate of 50, the texts get 3, 10 and 150.
    const int copies = static_cast<int>(value);
    confirmButton->SetButtonInteractable(copies > 0);
    amountText->SetText(amountLocalizedString, {copies, item->Quantity()});
    dollarsText->SetText(std::to_string(copies * currentRate));
}

void SellPanelUIController::OnConfirmButton()
{
    const int copies = static_cast<int>(slider->Value());
    // Checked against the present quantity, which may have changed since the slider was set.
    if (copies <= 0 || copies > item->Quantity())
        return;
    item->UpdateQuantity(-copies, true);
    Service<IResourcesService>().AddDollars(currentRate * copies);
    // Read after the sale: 3 sold of 10 leaves the panel open with a limit of 7, while 10 of 10
    // closes it.
    if (item->Quantity() > 0)
        Init();
    else
        Disable(true);
    // Comes last, so that the copies taken and the dollars paid are saved together.
    Service<ISaveService>().Save();
}

void SellPanelUIController::Disable(bool soldAll)
{
    // The callback is emptied before it is called, so a second tap while the panel closes does not
    // tell the caller twice. Closing after a sale of only some copies still reports false.
    if (const auto tell = std::exchange(OnCloseCallback, {}))
        tell(soldAll);
    transition.Close();
}

} // namespace Tovak
