#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class Label;
}

namespace Tovak {

class ButtonWithFeedbacks;
class UITabSwitcher;

// What a player can do with the account that he is signed in with.
class LoggedInUIController : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnStart() override;
    void OnDisabled() override;

    // No button leads to these.
    void OnRestoreSaveButton();
    void OnCloudSaveOnButton() { SetCloudButtons(false); }
    void OnCloudSaveOffButton() { SetCloudButtons(false); }
    [[noreturn]] void SetCloudButtons(bool isCloudEnabled); // raises: saves are always kept online

private:
    void ShowName();

    Engine::Ref<Engine::Label> userNameText;
    Engine::Ref<ButtonWithFeedbacks> logOutButton, restoreSaveButton, deleteAccountButton, backButton;
    Engine::Ref<UITabSwitcher> switcher;
    float disabledCloudOptionAlpha = 0.5f;
};

} // namespace Tovak
