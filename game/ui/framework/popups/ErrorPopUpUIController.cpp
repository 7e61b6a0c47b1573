#include "game/ui/framework/popups/ErrorPopUpUIController.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/ui/Label.h"
#include "game/core/ServiceProvider.h"
#include "game/core/camera/ICameraService.h"
#include "game/online/account/IAuthService.h"
#include "game/ui/framework/Utils.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/navigator/ScreensActivityTracker.h"

namespace Tovak {

using namespace Engine;

namespace {
const RegisterComponent<ErrorPopUpUIController> registration("ErrorPopUpUIController");
}

void ButtonMessagesLocalization::Describe(Fields& fields)
{
    fields("ButtonMessageType", ButtonMessageType)("LocalizedString", LocalizedString);
}

void ErrorPopUpUIController::Describe(Fields& fields)
{
    fields("parent", parent)("errorText", errorText)("errorHeader", errorHeader)("offerHeader", offerHeader);
    fields("button", button)("doubleButton1", doubleButton1)("doubleButton2", doubleButton2);
    fields("buttonMessagesLocalizations", buttonMessagesLocalizations);
    fields("inFeedbacks", inFeedbacks)("outFeedbacks", outFeedbacks);
}

bool ErrorPopUpUIController::IsEnabled() const
{
    return parent->IsActive();
}

void ErrorPopUpUIController::ShowSingleButton(const LocalizedText& messageString,
                                              ButtonMessageType buttonType,
                                              std::function<void()> OnButtonHandler, bool closeOnButton,
                                              const std::string& messageAdditionalString)
{
    Show(messageString, messageAdditionalString, true, buttonType == ButtonMessageType::OK);
    Bind(*button, buttonType, std::move(OnButtonHandler), closeOnButton);
    Enable(true);
}

void ErrorPopUpUIController::ShowDoubleButton(const LocalizedText& messageString,
                                              ButtonMessageType buttonType1,
                                              std::function<void()> OnButtonHandler1,
                                              ButtonMessageType buttonType2,
                                              std::function<void()> OnButtonHandler2, bool closeOnButton,
                                              const std::string& messageAdditionalString)
{
    Show(messageString, messageAdditionalString, false, buttonType1 == ButtonMessageType::OK);
    Bind(*doubleButton1, buttonType1, std::move(OnButtonHandler1), closeOnButton);
    Bind(*doubleButton2, buttonType2, std::move(OnButtonHandler2), closeOnButton);
    Enable(true);
}

void ErrorPopUpUIController::Enable(bool enable)
{
    if (enable) {
        parent->SetActive(true);
        Service<ICameraService>().ActivateCameraBlur(true);
        Utils::PlayInRealTime(inFeedbacks);
        return;
    }
    Utils::PlayInRealTime(outFeedbacks);
    parent->SetActive(false);
    SwitchBlurOff();
}

void ErrorPopUpUIController::Disable()
{
    if (Service<IAuthService>().GetAuthState() != AuthState::SIGNED_OUT)
        return;
    parent->SetActive(false);
    SwitchBlurOff();
}

void ErrorPopUpUIController::DisableButtons(bool singleButton, bool doubleBut1, bool doubleBut2)
{
    if (singleButton)
        button->SetButtonInteractable(false);
    if (doubleBut1)
        doubleButton1->SetButtonInteractable(false);
    if (doubleBut2)
        doubleButton2->SetButtonInteractable(false);
}

void ErrorPopUpUIController::Show(const LocalizedText& message, const std::string& additional, bool single,
                                  bool isOffer)
{
    errorHeader->SetActive(!isOffer);
    offerHeader->SetActive(isOffer);
    ++showing;
    if (additional.empty())
        errorText->SetText(message);
    else
        errorText->SetText(message.Get() + " - " + additional);
    for (const Ref<ButtonWithFeedbacks>& each : {button, doubleButton1, doubleButton2}) {
        each->SetButtonInteractable(true);
        each->Object().SetActive((each == button) == single);
    }
}

void ErrorPopUpUIController::Bind(ButtonWithFeedbacks& bound, ButtonMessageType type,
                                  std::function<void()> OnButtonHandler, bool closeOnButton)
{
    bound.ClearAllListeners();
    if (OnButtonHandler)
        bound.AddListenerBeforeFeedbacks(this, std::move(OnButtonHandler));
    // The handler may have opened the pop-up again, with another message that must stay.
    if (closeOnButton)
        bound.AddListenerBeforeFeedbacks(this, [this, mine = showing] {
            if (mine == showing)
                CloseOnButtonHandler();
        });
    for (const ButtonMessagesLocalization& caption : buttonMessagesLocalizations)
        if (caption.ButtonMessageType == type) {
            bound.Text()->SetText(caption.LocalizedString);
            break;
        }
}

void ErrorPopUpUIController::SwitchBlurOff()
{
    const ScreensActivityTracker* const screens = ScreensActivityTracker::Instance();
    const IUIScreenController* const current = screens ? screens->Current() : nullptr;
    if (!current || !current->UseCameraBlur())
        Service<ICameraService>().ActivateCameraBlur(false);
}

} // namespace Tovak
