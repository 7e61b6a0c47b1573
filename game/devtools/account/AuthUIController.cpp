/*
 * Opens and closes the frame around the account panels. Opening subscribes to the account's state,
 * activates the parent object and then plays the opening feedbacks; closing unsubscribes, plays
 * the closing feedbacks and hides the parent at their end. The two can overlap, so both write
 * isOpen and the end of a closing reads it before it hides anything.
 */
#include "game/devtools/account/AuthUIController.h"

#include "engine/content/EnumNames.h"
#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/log/Log.h"
#include "game/core/ServiceProvider.h"
#include "game/devtools/tabs/UITabSwitcher.h"
#include "game/online/account/IAuthService.h"
#include "game/ui/framework/Utils.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<AuthUIController> registration("AuthUIController");
}

void AuthUIController::Describe(Fields& f)
{
    f("parent", parent)("OnOpenFeedbacks", OnOpenFeedbacks)("OnCloseFeedbacks", OnCloseFeedbacks);
    f("closeButton", closeButton)("switcher", switcher)("onlineButtons", onlineButtons);
    f("loggedInButtonImage", loggedInButtonImage)("loggedOutButtonImage", loggedOutButtonImage);
}

void AuthUIController::TransitionIn(std::function<void()> OnFinishTransition)
{
    auto& account = Service<IAuthService>();
    account.OnAuthStateChanged().Add(this, &AuthUIController::OnAuthStateChanged);
    isOpen = true;
    // Activated before the routine starts, so that the feedbacks play on a visible frame.
    parent->SetActive(true);
    Log::Info("Transitioning in auth " + std::string(NameOf(account.GetAuthState())));
    StartRoutine(Utils::TransitionRoutine(OnOpenFeedbacks, std::move(OnFinishTransition)));
}

void AuthUIController::TransitionOut(std::function<void()> OnFinishTransition)
{
    Service<IAuthService>().OnAuthStateChanged().Remove(this, &AuthUIController::OnAuthStateChanged);
    // Runs when the closing routine finishes, not here. The caller's callback comes first, so if
    // it calls TransitionIn, isOpen is true again by the test below and the frame stays.
    const auto hide = [this, OnFinishTransition = std::move(OnFinishTransition)] {
        if (OnFinishTransition)
            OnFinishTransition();
        if (!isOpen) // they may have been opened again meanwhile
            parent->SetActive(false);
    };
    // Set before the routine starts, because hide reads it.
    isOpen = false;
    StartRoutine(Utils::TransitionRoutine(OnCloseFeedbacks, hide));
}

} // namespace Tovak
