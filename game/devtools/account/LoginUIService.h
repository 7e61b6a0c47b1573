/*
 * Puts the login panel behind ILoginUIService, through which the account creation panel hands over
 * a new e-mail and password.
 */
#pragma once

#include "engine/scene/Ref.h"
#include "game/devtools/account/ILoginUIService.h"
#include "game/devtools/account/LoginUIController.h"

namespace Tovak {

class LoginUIService : public ILoginUIService
{
public:
    explicit LoginUIService(LoginUIController& loginUIController) : loginUIController(loginUIController) {}

    void LoginWithEmailAndPasswordDelayed(const std::string& email, const std::string& password) override
    {
        loginUIController->LoginWithEmailAndPasswordDelayed(email, password);
    }

private:
    // Set once from the constructor's reference, so the panel has to exist before the service.
    Engine::Ref<LoginUIController> loginUIController;
};

} // namespace Tovak
