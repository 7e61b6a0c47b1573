#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "game/core/ServiceProvider.h"
#include "game/core/camera/ICameraService.h"
#include "game/online/IBackendErrorMessageParcerService.h"
#include "game/online/account/IAuthService.h"
#include "game/online/account/OnlineErrorCode.h"
#include "game/ui/framework/Utils.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/screens/popups/IUserNameSetterUIService.h"

using namespace Engine;

namespace Tovak {

namespace {

class UserNameSetterUIController : public Component, public IUserNameSetterUIService
{
public:
    void Describe(Fields& f) override
    {
        f("parent", parent)("statusText", statusText)("userNameInputField", userNameInputField);
        f("applyButton", applyButton)("successColor", successColor)("failureColor", failureColor);
        f("inFeedbacks", inFeedbacks)("outFeedbacks", outFeedbacks);
    }

    void OnCreated() override
    {
        applyButton->AddListenerBeforeFeedbacks(this, &UserNameSetterUIController::OnApply);
    }

    void Enable(bool enable) override
    {
        const int number = ++showing;
        if (enable) {
            parent->SetActive(true);
            ServiceProvider::GetService<ICameraService>().ActivateCameraBlur(true);
        }
        statusText->SetText("");
        applyButton->SetButtonInteractable(enable);
        const auto hide = [this, enable, number] {
            if (enable || number != showing)
                return;
            parent->SetActive(false);
            ServiceProvider::GetService<ICameraService>().ActivateCameraBlur(false);
        };
        StartRoutine(Utils::TransitionRoutine(enable ? inFeedbacks : outFeedbacks, hide));
    }

private:
    void OnApply()
    {
        statusText->Object().SetActive(false);
        const std::string name = userNameInputField->Text();
        if (name.find_first_not_of(" \t") == name.npos)
            return ShowStatus(NoDisplayName);
        applyButton->SetButtonInteractable(false);
        ServiceProvider::GetService<IAuthService>().UpdateDisplayName(name, [this](int code) { OnResult(code); });
    }

    void OnResult(int code)
    {
        if (code == 0)
            Enable(false);
        else {
            ShowStatus(code);
            applyButton->SetButtonInteractable(true);
        }
        userNameInputField->SetText("");
    }

    void ShowStatus(int code)
    {
        statusText->SetColor(code == 0 ? successColor : failureColor);
        statusText->Object().SetActive(true);
        statusText->SetText(
            ServiceProvider::GetService<IBackendErrorMessageParcerService>().GetLocalizedErrorMessage(code));
    }

    Ref<SceneObject> parent;
    Ref<Label> statusText;
    Ref<InputField> userNameInputField;
    Ref<ButtonWithFeedbacks> applyButton;
    Color successColor{0.4f, 0.85f, 0.4f, 1}, failureColor{1, 0.45f, 0.4f, 1};
    Ref<FeedbackSequence> inFeedbacks, outFeedbacks;
    int showing = 0; // a panel that was shown again is not hidden by an older farewell
};

const RegisterComponent<UserNameSetterUIController> registration("UserNameSetterUIController");

} // namespace

} // namespace Tovak
