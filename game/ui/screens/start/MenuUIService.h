/*
 * Puts the menu service's interface in front of the start screen, so that callers need not know
 * the component. Calls are passed straight on, and the object keeps no state but its Ref to the
 * screen.
 */
#pragma once

#include "game/ui/screens/start/IMenuUIService.h"
#include "game/ui/screens/start/MainMenuUIController.h"

namespace Tovak {

// Goes with the start screen: disposing it destroys the screen.
class MenuUIService : public IMenuUIService
{
public:
    // Parameter and member share a name: inside the parentheses it means the parameter, outside
    // them the member. Taking a reference means a service cannot be made without a screen.
    explicit MenuUIService(MainMenuUIController& mainMenuUIController)
        : mainMenuUIController(mainMenuUIController)
    {
    }

    IUIScreenController& GetController() override { return *mainMenuUIController; }
    void EnableBlackBackground(bool value) override { mainMenuUIController->EnableBlackBackground(value); }
    void PlayCompanyLogoSequence(std::function<void()> OnFinished) override
    {
        // Moved on because the callback is already this method's own copy, which saves making a
        // second one.
        mainMenuUIController->PlayCompanyLogoSequence(std::move(OnFinished));
    }
    void TransitionIn(std::function<void()> OnFinishTransition) override
    {
        mainMenuUIController->TransitionIn(std::move(OnFinishTransition));
    }
    void TransitionOut(std::function<void()> OnFinishTransition) override
    {
        mainMenuUIController->TransitionOut(std::move(OnFinishTransition));
    }
    void UpdateLoadingBar(float normalizedValue, int textIndex) override;
    void EnableLoadingDataScreen(bool enable, bool instant) override;
    void Dispose() override;

private:
    Engine::Ref<MainMenuUIController> mainMenuUIController;
};

} // namespace Tovak
