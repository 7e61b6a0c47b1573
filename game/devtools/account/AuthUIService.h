/*
 * Puts the account frame behind IAuthUIService, so that panels such as the signed-in one can close
 * it without knowing the controller. It keeps no state of its own besides the reference to the
 * controller.
 */
#pragma once

#include "engine/scene/Ref.h"
#include "game/devtools/account/AuthUIController.h"
#include "game/devtools/account/IAuthUIService.h"

namespace Tovak {

class AuthUIService : public IAuthUIService
{
public:
    explicit AuthUIService(AuthUIController& controller) : controller(controller) {}

    void TransitionIn(std::function<void()> OnFinishTransition) override
    {
        // The callback came by value, so it can be moved on instead of copied.
        controller->TransitionIn(std::move(OnFinishTransition));
    }
    void TransitionOut(std::function<void()> OnFinishTransition) override
    {
        controller->TransitionOut(std::move(OnFinishTransition));
    }
    void ShowLoggedIn() override { controller->ShowLoggedIn(); }
    void ShowLoginScreen() override { controller->ShowLoginScreen(); }

private:
    Engine::Ref<AuthUIController> controller;
};

} // namespace Tovak
