/*
 * Declares the start screen, whose public methods start its sequences and give access to the
 * loading panel. It does not implement the menu service itself; a separate service object forwards
 * calls to it.
 */
#pragma once

#include "game/ui/framework/navigator/UIScreenController.h"

#include <functional>

namespace Tovak {

class MainMenuLoadingScreenUIController;

// The start screen: logo, title and loading bar. It is gone after the first loading.
class MainMenuUIController : public UIScreenController
{
public:
    void Describe(Engine::Fields& fields) override;
    int BaseIntent() const override { return 0; }
    bool UseCameraBlur() const override { return false; }

    void EnableBlackBackground(bool value);
    void PlayCompanyLogoSequence(std::function<void()> OnFinished);
    void TransitionIn(std::function<void()> OnFinishTransition);
    void TransitionOut(std::function<void()> OnFinishTransition);
    // Dereferences the Ref untested, so content must have set the panel. The reference is borrowed
    // and must not outlive the screen.
    MainMenuLoadingScreenUIController& LoadingScreen() const { return *mainMenuLoadingScreenUIController; }

private:
    // The coroutine behind PlayCompanyLogoSequence, which has to be handed to StartRoutine to run.
    Engine::Routine CompanyLogo(std::function<void()> OnFinished);

    Engine::Ref<Engine::SceneObject> blackBackground, companyLogo;
    Engine::Ref<Engine::FeedbackSequence> companyLogoFeedbacks;
    Engine::Ref<Engine::FeedbackSequence> startscreenTransitionIn, startscreenTransitionOut;
    Engine::Ref<MainMenuLoadingScreenUIController> mainMenuLoadingScreenUIController;
};

} // namespace Tovak
