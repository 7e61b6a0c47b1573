#include "engine/content/Fields.h"
#include "engine/scene/SceneObject.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/online/ISaveService.h"
#include "game/online/account/IAuthService.h"
#include "game/online/account/OnDeleteAccountEventArgs.h"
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
        SetInteractable(false);
        const auto tell = [this](bool) {
            ServiceProvider::GetService<IEventAggregator>().Invoke(this, OnDeleteAccountEventArgs());
        };
        ServiceProvider::GetService<ISaveService>().DeleteSave(
            [tell](bool) { ServiceProvider::GetService<IAuthService>().DeleteAccount(tell); });
        Enable(false);
    }

    Engine::Ref<ButtonWithFeedbacks> yesButton, noButton;
};

const Engine::RegisterComponent<SettingsConfirmDeleteAccountUIController>
    registration("SettingsConfirmDeleteAccountUIController");

} // namespace

} // namespace Tovak
