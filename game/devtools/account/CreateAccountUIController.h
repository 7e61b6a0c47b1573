#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Component.h"

#include <string>

namespace Engine {
class InputField;
class Label;
} // namespace Engine

namespace Tovak {

class ButtonWithFeedbacks;
class UITabSwitcher;

// Asks for what a new account needs. Whoever makes one reports the result.
class CreateAccountUIController : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnCreated() override;
    void OnEnabled() override;

    void OnAccountCreated(int code); // 0 is success

    std::string CreatedEmail, CreatedPassword;

private:
    void OnCreateButton();
    void Clear();

    Engine::Ref<Engine::InputField> userNameInputField, emailInputField, passwordInputField;
    Engine::Ref<ButtonWithFeedbacks> backButton, createAccountButton;
    Engine::Ref<Engine::Label> statusText;
    Engine::Ref<UITabSwitcher> switcher;
    Engine::Color successStatusTextColor{1, 1, 1, 1}, failStatusTextColor{1, 1, 1, 1};
};

} // namespace Tovak
