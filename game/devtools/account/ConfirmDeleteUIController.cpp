/*
 * Runs the panel that confirms the deletion of an account. No leads back to the signed-in panel,
 * while Yes locks both buttons and hands over to DeletePlayer. The listeners are added once on
 * creation, and the buttons are unlocked each time the panel is enabled.
 */
#include "engine/content/Fields.h"
#include "game/devtools/account/AccountTab.h"
#include "game/devtools/tabs/UITabSwitcher.h"
#include "game/online/account/DeletePlayer.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

using namespace Engine;

namespace Tovak {

namespace {

// Asks before it deletes first the save, then the account.
class ConfirmDeleteUIController : public Component
{
public:
    void Describe(Fields& f) override
    {
        f("yesButton", yesButton)("noButton", noButton)("switcher", switcher);
    }
    void OnCreated() override
    {
        noButton->AddListenerAfterFeedbacks(this, [this] { switcher->SetActiveTab(AccountTab::SignedIn); });
        yesButton->AddListenerAfterFeedbacks(this, &ConfirmDeleteUIController::OnYes);
    }
    // OnYes leaves both buttons off, so they have to be switched on again here for the next visit.
    void OnEnabled() override { SetInteractable(true); }

private:
    void SetInteractable(bool interactable)
    {
        yesButton->SetButtonInteractable(interactable);
        noButton->SetButtonInteractable(interactable);
    }
    void OnYes()
    {
        // Locked before the deletion starts, so that a second press can't start another one and No
        // can't leave the panel meanwhile.
        SetInteractable(false);
        DeletePlayer(this);
    }

    Ref<ButtonWithFeedbacks> yesButton, noButton;
    Ref<UITabSwitcher> switcher;
};

const RegisterComponent<ConfirmDeleteUIController> registration("ConfirmDeleteUIController");

} // namespace

} // namespace Tovak
