/*
 * Takes a display name from the player and sends it to the account service. OnApply turns away
 * blank names itself and locks the button while a request runs. OnResult then closes the panel on
 * code 0, or shows the error and unlocks the button for another try. The camera blur goes on with
 * the panel and off again through the callback given to its closing transition.
 */
#include "engine/content/Fields.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "game/core/ServiceProvider.h"
#include "game/core/camera/ICameraService.h"
#include "game/online/IBackendErrorMessageParcerService.h"
#include "game/online/account/IAuthService.h"
#include "game/online/account/OnlineErrorCode.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/popups/PanelTransition.h"
#include "game/ui/screens/popups/IUserNameSetterUIService.h"

using namespace Engine;

namespace Tovak {

namespace {

class UserNameSetterUIController : public Component, public IUserNameSetterUIService
{
public:
    void Describe(Fields& f) override
    {
        f("statusText", statusText)("userNameInputField", userNameInputField);
        f("applyButton", applyButton)("successColor", successColor)("failureColor", failureColor);
        transition.Describe(f);
    }

    void OnCreated() override
    {
        applyButton->AddListenerBeforeFeedbacks(this, &UserNameSetterUIController::OnApply);
    }

    void Enable(bool enable) override
    {
        // Clears the message of an earlier visit, whether the panel opens or closes.
        statusText->SetText("");
        applyButton->SetButtonInteractable(enable);
        if (!enable)
            return transition.Close([] { Service<ICameraService>().ActivateCameraBlur(false); });
        transition.Open();
        Service<ICameraService>().ActivateCameraBlur(true);
    }

private:
    void OnApply()
    {
        // Hides the last error, so it does not stand beside a new request that is still waiting.
        statusText->Object().SetActive(false);
        const std::string name = userNameInputField->Text();
        // True for an empty name and for one made only of spaces and tabs. The button is not
        // locked yet, so the player can correct the name right away.
        if (name.find_first_not_of(" \t") == name.npos)
            return ShowStatus(NoDisplayName);
        // Locked until the answer arrives, so a second press cannot send the name twice.
        applyButton->SetButtonInteractable(false);
        Service<IAuthService>().UpdateDisplayName(name, [this](int code) { OnResult(code); });
    }

    void OnResult(int code)
    {
        if (code == 0)
            Enable(false);
        else {
            ShowStatus(code);
            applyButton->SetButtonInteractable(true);
        }
        // The field is emptied after a failure too, so the next try starts from a blank one.
        userNameInputField->SetText("");
    }

    void ShowStatus(int code)
    {
        statusText->SetColor(code == 0 ? successColor : failureColor);
        statusText->Object().SetActive(true);
        // The local blank-name error and the service's codes share this lookup, so both reach the
        // player as localized text.
        statusText->SetText(Service<IBackendErrorMessageParcerService>().GetLocalizedErrorMessage(code));
    }

    Ref<Label> statusText;
    Ref<InputField> userNameInputField;
    Ref<ButtonWithFeedbacks> applyButton;
    Color successColor{0.4f, 0.85f, 0.4f, 1}, failureColor{1, 0.45f, 0.4f, 1};
    PanelTransition transition{*this};
};

const RegisterComponent<UserNameSetterUIController> registration("UserNameSetterUIController");

} // namespace

} // namespace Tovak
