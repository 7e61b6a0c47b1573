/*
 * Runs the panel of a signed-in player: it shows his name and leads to logging out, deleting the
 * account or going back to the menu. The name is shown when the panel is enabled and followed
 * through an event until it is disabled. The button listeners are added once, in OnCreated and
 * OnStart.
 */
#include "game/devtools/account/LoggedInUIController.h"

#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "engine/ui/Label.h"
#include "game/core/ServiceProvider.h"
#include "game/devtools/account/AccountTab.h"
#include "game/devtools/account/IAuthUIService.h"
#include "game/devtools/tabs/UITabSwitcher.h"
#include "game/online/account/IAuthService.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/screens/start/IMenuUIService.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<LoggedInUIController> registration("LoggedInUIController");
}

void LoggedInUIController::Describe(Fields& f)
{
    f("userNameText", userNameText)("logOutButton", logOutButton)("restoreSaveButton", restoreSaveButton);
    f("deleteAccountButton", deleteAccountButton)("backButton", backButton)("switcher", switcher);
    f("disabledCloudOptionAlpha", disabledCloudOptionAlpha);
}

void LoggedInUIController::OnCreated()
{
    logOutButton->AddListenerAfterFeedbacks(this, [this] {
        Service<IAuthService>().LogOut();
        switcher->SetActiveFade(AccountTab::Login, {});
    });
    // Deletes nothing yet: the confirmation panel behind this tab does that after a Yes.
    deleteAccountButton->AddListenerAfterFeedbacks(
        this, [this] { switcher->SetActiveTab(AccountTab::DeleteConfirmation); });
}

void LoggedInUIController::OnEnabled()
{
    // Shown once by hand, since the event only tells of later changes.
    ShowName();
    Service<IAuthService>().OnDisplayNameUpdated().Add(this, &LoggedInUIController::ShowName);
}

void LoggedInUIController::OnStart()
{
    // The menu is asked to open right after the account frame was asked to close. No callback is
    // passed, so it doesn't wait for the closing feedbacks.
    backButton->AddListenerAfterFeedbacks(this, [] {
        Service<IAuthUIService>().TransitionOut({});
        if (auto* start = ServiceProvider::FindService<IMenuUIService>()) // gone once the game has begun
            start->TransitionIn({});
    });
}

void LoggedInUIController::OnDisabled()
{
    // Looked up with FindService because the account service may already be gone when this is
    // disabled; there is nothing to unsubscribe from then.
    if (auto* account = ServiceProvider::FindService<IAuthService>())
        account->OnDisplayNameUpdated().Remove(this, &LoggedInUIController::ShowName);
}

// Serves both as a direct call and as the event's listener, so it reads the name afresh from the
// service instead of taking it as a parameter.
void LoggedInUIController::ShowName()
{
    const std::string& name = Service<IAuthService>().GetUserName();
    Log::Info(name);
    userNameText->SetText(name);
}

void LoggedInUIController::OnRestoreSaveButton()
{
    switcher->SetActiveTab(AccountTab::DeleteConfirmation);
}

void LoggedInUIController::SetCloudButtons(bool)
{
    throw std::logic_error("SetCloudButtons is not implemented");
}

} // namespace Tovak
