/*
 * Runs the form for a new account. A press on the create button checks that all three fields are
 * filled and then locks the button until OnAccountCreated reports a result. A failure shows a
 * message on this panel; a success passes e-mail and password to ILoginUIService, which goes on
 * with the login. Each time the panel is enabled it starts empty and unlocked.
 */
#include "game/devtools/account/CreateAccountUIController.h"

#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "game/core/ServiceProvider.h"
#include "game/devtools/account/AccountTab.h"
#include "game/devtools/account/ILoginUIService.h"
#include "game/devtools/tabs/UITabSwitcher.h"
#include "game/online/IBackendErrorMessageParcerService.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<CreateAccountUIController> registration("CreateAccountUIController");
}

void CreateAccountUIController::Describe(Fields& f)
{
    f("userNameInputField", userNameInputField)("emailInputField", emailInputField);
    f("passwordInputField", passwordInputField)("backButton", backButton);
    f("createAccountButton", createAccountButton)("statusText", statusText)("switcher", switcher);
    f("successStatusTextColor", successStatusTextColor)("failStatusTextColor", failStatusTextColor);
}

void CreateAccountUIController::OnCreated()
{
    backButton->AddListenerAfterFeedbacks(this, [this] { switcher->SetActiveFade(AccountTab::Login, {}); });
    createAccountButton->AddListenerAfterFeedbacks(this, &CreateAccountUIController::OnCreateButton);
}

void CreateAccountUIController::OnEnabled()
{
    statusText->Object().SetActive(false);
    createAccountButton->SetButtonInteractable(true);
    Clear();
}

void CreateAccountUIController::Clear()
{
    for (const auto& field : {userNameInputField, emailInputField, passwordInputField})
        field->SetText("");
}

void CreateAccountUIController::OnCreateButton()
{
    statusText->Object().SetActive(false);
    // One empty field is enough to empty all three: a name and an e-mail without a password are
    // both lost. The button stays usable then, as nothing is under way.
    if (emailInputField->Text().empty() || passwordInputField->Text().empty() ||
        userNameInputField->Text().empty())
        Clear();
    else
        createAccountButton->SetButtonInteractable(false);
}

void CreateAccountUIController::OnAccountCreated(int code)
{
    Log::Info("AUTH ~ ON ACCOUNT CREATED WITH STATUS -> " + std::to_string(code));
    // Undoes the lock from OnCreateButton whatever the code is, so that a failed attempt can be
    // repeated.
    createAccountButton->SetButtonInteractable(true);
    statusText->SetColor(code == 0 ? successStatusTextColor : failStatusTextColor);
    statusText->Object().SetActive(true);
    // Copied before Clear empties the fields, because the login below still needs them.
    const std::string email = emailInputField->Text(), password = passwordInputField->Text();
    Clear();
    // Only codes other than 0 are looked up as error messages.
    if (code != 0)
        statusText->SetText(Service<IBackendErrorMessageParcerService>().GetLocalizedErrorMessage(code));
    else
        Service<ILoginUIService>().LoginWithEmailAndPasswordDelayed(email, password);
}

} // namespace Tovak
