/*
 * Runs the panel that sells the golden pass. Enable fills in the price and opens the panel, a tap
 * on the activate button leads to a confirm question, and only the first callback of that question
 * reaches Buy. The pass service decides whether the pass can be bought, and it is asked both when
 * the button is drawn and again on the tap.
 */
#include "game/ui/screens/pass/TumbraPassGoldActivatePopUpUIController.h"

#include "engine/content/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/ServiceProvider.h"
#include "game/liveops/ITumbraPassService.h"
#include "game/online/SaveProgress.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/popups/IConfirmUIPanelService.h"

namespace Tovak {

using namespace Engine;

namespace {

const RegisterComponent<TumbraPassGoldActivatePopUpUIController>
    registration("TumbraPassGoldActivatePopUpUIController");

} // namespace

void TumbraPassGoldActivatePopUpUIController::Describe(Fields& f)
{
    f("costText", costText)("activateButton", activateButton)("closeButton", closeButton);
    f("backgroundButton", backgroundButton)("question", question);
    transition.Describe(f);
}

void TumbraPassGoldActivatePopUpUIController::OnStart()
{
    backgroundButton->Clicked.Add(this, [this] { transition.Close(); });
    closeButton->AddListenerBeforeFeedbacks(this, [this] { transition.Close(); });
    activateButton->AddListenerBeforeFeedbacks(this,
                                               &TumbraPassGoldActivatePopUpUIController::OnActivateButton);
}

void TumbraPassGoldActivatePopUpUIController::Enable(bool enable, int cost, bool playFeedbacks)
{
    // Closing ignores the cost, so callers may pass 0.
    if (!enable)
        return playFeedbacks ? transition.Close() : transition.Hide();
    costText->SetText(std::to_string(cost));
    if (playFeedbacks)
        transition.Open();
    else
        transition.Show();
    SetButtonAvailable();
}

void TumbraPassGoldActivatePopUpUIController::SetButtonAvailable()
{
    activateButton->SetButtonInteractable(Service<ITumbraPassService>().CanBuyGoldenPass());
}

void TumbraPassGoldActivatePopUpUIController::OnActivateButton()
{
    // The button's state dates from the last SetButtonAvailable, so the tap asks again before a
    // question is put.
    if (!Service<ITumbraPassService>().CanBuyGoldenPass())
        return;
    // Part of a day counts as a whole one: 2 days and 1 hour give 3, ten minutes give 1.
    const auto days =
        std::chrono::ceil<std::chrono::days>(Service<ITumbraPassService>().RemainingTime()).count();
    Service<IConfirmUIPanelService>().Ask(
        question, {costText->Text(), static_cast<int>(days)}, [this] { Buy(); },
        [this] { SetButtonAvailable(); });
}

void TumbraPassGoldActivatePopUpUIController::Buy()
{
    Service<ITumbraPassService>().BuyCurrentSeasonGoldenPass();
    // Saved after the purchase, so that the saved progress can include it.
    SaveProgress();
    transition.Hide();
}

} // namespace Tovak
