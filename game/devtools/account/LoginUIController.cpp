/*
 * Runs the login form and the waiting that follows it. The buttons only lead to the waiting tab;
 * OnLoginResult and OnGamesServiceResult are then called with a code and decide which panel comes
 * next. After an account was created, LoginWithEmailAndPasswordDelayed fills the form itself and
 * moves on to waiting after a second. Enabling the panel resets fields, buttons and status text,
 * so whatever should be seen has to be set after that.
 */
#include "game/devtools/account/LoginUIController.h"

#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "game/core/ServiceProvider.h"
#include "game/devtools/account/AccountTab.h"
#include "game/devtools/account/IAuthUIService.h"
#include "game/devtools/tabs/UITabSwitcher.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<LoginUIController> registration("LoginUIController");
}

void LoginUIController::Describe(Fields& f)
{
    f("emailInputField", emailInputField)("passwordInputField", passwordInputField);
    f("loginButton", loginButton)("createAccountButton", createAccountButton);
    f("loginWithPlatformGamesButton", loginWithPlatformGamesButton);
    f("loginWithGameCenterButton", loginWithGameCenterButton)("statusText", statusText);
    f("switcher", switcher)("platform", platform);
}

void LoginUIController::OnCreated()
{
    loginButton->AddListenerAfterFeedbacks(this, &LoginUIController::OnLoginButton);
    createAccountButton->AddListenerAfterFeedbacks(
        this, [this] { switcher->SetActiveFade(AccountTab::Creation, {}); });
    // At most one of the two is shown: APPLE shows the first and hides the second, ANDROID does
    // the reverse, and NONE hides both.
    BindGamesService(*loginWithGameCenterButton, platform == PhonePlatform::APPLE);
    BindGamesService(*loginWithPlatformGamesButton, platform == PhonePlatform::ANDROID);
}

void LoginUIController::BindGamesService(ButtonWithFeedbacks& button, bool isAvailable)
{
    button.Object().SetActive(isAvailable);
    // A hidden button gets no listener at all.
    if (isAvailable)
        button.AddListenerAfterFeedbacks(this, &LoginUIController::OnGamesServiceButton);
}

void LoginUIController::OnEnabled()
{
    Clear();
    for (const auto& button :
         {loginButton, createAccountButton, loginWithPlatformGamesButton, loginWithGameCenterButton})
        button->SetButtonInteractable(true);
    statusText->Object().SetActive(false);
}

void LoginUIController::Clear()
{
    for (const auto& field : {emailInputField, passwordInputField}) {
        field->SetText("");
        // Puts the caret back to the start, since the text it stood in is gone.
        field->SetCaret(0);
    }
}

void LoginUIController::OnLoginButton()
{
    if (!emailInputField->Text().empty() || !passwordInputField->Text().empty())
        switcher->SetActiveTab(AccountTab::Waiting);
}

void LoginUIController::OnGamesServiceButton()
{
    switcher->SetActiveTab(AccountTab::Waiting);
    loginWithPlatformGamesButton->SetButtonInteractable(false);
}

void LoginUIController::LoginWithEmailAndPasswordDelayed(const std::string& email,
                                                         const std::string& password)
{
    // The tab comes first: if the switch enables this panel, OnEnabled empties the fields and
    // unlocks the button, which would undo the steps below.
    switcher->SetActiveTab(AccountTab::Login);
    passwordInputField->SetText(password);
    emailInputField->SetText(email);
    statusText->Object().SetActive(false);
    // Locked so that the player can't press it during the wait. OnLoginResult unlocks it.
    loginButton->SetButtonInteractable(false);
    StartRoutine(WaitThenLogin());
}

Routine LoginUIController::WaitThenLogin()
{
    // Gives the player one second to see the filled form. The caller has long returned by then, as
    // this runs as a routine.
    co_await RealSeconds(1);
    switcher->SetActiveFade(AccountTab::Waiting, {});
}

void LoginUIController::OnLoginResult(int code)
{
    loginButton->SetButtonInteractable(true);
    // Success closes the whole account frame, so no tab has to be chosen.
    if (code == 0)
        return Service<IAuthUIService>().TransitionOut({});
    // Back to the form before the message is set, because OnEnabled hides the status text.
    switcher->SetActiveTab(AccountTab::Login);
    Clear();
    statusText->SetText("Login Failed");
    statusText->Object().SetActive(true);
}

void LoginUIController::OnGamesServiceResult(int code)
{
    switcher->SetActiveTab(AccountTab::Login);
    loginWithPlatformGamesButton->SetButtonInteractable(true);
    // A success moves on from the login tab set above to the signed-in one; with another code the
    // player stays on the form.
    if (code == 0)
        switcher->SetActiveTab(AccountTab::SignedIn);
}

} // namespace Tovak
