#pragma once

#include "engine/scene/Component.h"
#include "game/devtools/account/PhonePlatform.h"

#include <string>

namespace Engine {
class InputField;
class Label;
} // namespace Engine

namespace Tovak {

class ButtonWithFeedbacks;
class UITabSwitcher;

// Asks for e-mail and password. Nobody is signed in by it yet: whoever does that reports the result.
class LoginUIController : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnCreated() override;
    void OnEnabled() override;

    void LoginWithEmailAndPasswordDelayed(const std::string& email, const std::string& password);
    // Error codes; 0 is success.
    void OnLoginResult(int code);
    void OnGamesServiceResult(int code);

private:
    void OnLoginButton();
    void OnGamesServiceButton();
    void BindGamesService(ButtonWithFeedbacks& button, bool isAvailable);
    void Clear();
    Engine::Routine WaitThenLogin();

    Engine::Ref<Engine::InputField> emailInputField, passwordInputField;
    Engine::Ref<ButtonWithFeedbacks> loginButton, createAccountButton, loginWithPlatformGamesButton,
        loginWithGameCenterButton;
    Engine::Ref<Engine::Label> statusText;
    Engine::Ref<UITabSwitcher> switcher;
    PhonePlatform platform = PhonePlatform::NONE;
};

} // namespace Tovak
