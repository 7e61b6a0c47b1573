/*
 * Runs a yes-or-no dialog around the deletion of the player. No just hides the dialog, while Yes
 * locks both buttons, starts the deletion and then hides it. Both act after the button feedbacks.
 */
#include "engine/content/Fields.h"
#include "engine/scene/SceneObject.h"
#include "game/online/account/DeletePlayer.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

namespace Tovak {

namespace {

// Asks before it deletes first the save, then the account.
class SettingsConfirmDeleteAccountUIController : public Engine::Component
{
public:
    void Describe(Engine::Fields& f) override { f("yesButton", yesButton)("noButton", noButton); }

    void OnCreated() override
    {
        noButton->AddListenerAfterFeedbacks(this, [this] { Enable(false); });
        yesButton->AddListenerAfterFeedbacks(this, &SettingsConfirmDeleteAccountUIController::OnYes);
    }
    // OnYes leaves the buttons locked, so each new showing has to unlock them.
    void OnEnabled() override { SetInteractable(true); }

    void Enable(bool state) { Object().SetActive(state); }

private:
    void SetInteractable(bool interactable)
    {
        yesButton->SetButtonInteractable(interactable);
        noButton->SetButtonInteractable(interactable);
    }

    void OnYes()
    {
        // Locked before the deletion starts, so that a second tap cannot ask for it again.
        SetInteractable(false);
        DeletePlayer(this);
        Enable(false);
    }

    Engine::Ref<ButtonWithFeedbacks> yesButton, noButton;
};

const Engine::RegisterComponent<SettingsConfirmDeleteAccountUIController>
    registration("SettingsConfirmDeleteAccountUIController");

} // namespace

} // namespace Tovak
