/*
 * Runs the start screen's logo and its transitions as routines, so the calls that start them
 * return without waiting for the end. Each takes a callback by which the caller learns that the
 * sequence is over and can go on to the next. The logo sequence is written out here, while both
 * transitions share one helper and differ in the feedbacks they play.
 */
#include "game/ui/screens/start/MainMenuUIController.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/ui/CanvasGroup.h"
#include "game/ui/framework/Utils.h"
#include "game/ui/screens/start/MainMenuLoadingScreenUIController.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<MainMenuUIController> registration("MainMenuUIController");
}

void MainMenuUIController::Describe(Fields& f)
{
    UIScreenController::Describe(f);
    f("blackBackground", blackBackground)("companyLogo", companyLogo)("companyLogoFeedbacks",
                                                                      companyLogoFeedbacks);
    f("startscreenTransitionIn", startscreenTransitionIn)("startscreenTransitionOut",
                                                          startscreenTransitionOut);
    f("mainMenuLoadingScreenUIController", mainMenuLoadingScreenUIController);
}

void MainMenuUIController::EnableBlackBackground(bool value)
{
    blackBackground->SetActive(value);
}

void MainMenuUIController::PlayCompanyLogoSequence(std::function<void()> OnFinished)
{
    StartRoutine(CompanyLogo(std::move(OnFinished)));
}

// Taken by value so that the routine's own frame keeps the callback alive across the waits; a
// reference could dangle after the first one.
Routine MainMenuUIController::CompanyLogo(std::function<void()> OnFinished)
{
    co_await NextFrame();
    // Activated before its feedbacks start, so that they play on a visible logo.
    companyLogo->SetActive(true);
    companyLogoFeedbacks->Play();
    // The length is read from the sequence, so a longer or shorter logo in content needs no change
    // here.
    co_await Seconds(companyLogoFeedbacks->TotalDuration());
    // An empty std::function throws when called, hence the test. The callback runs while the logo
    // is still up, so whatever it puts on the screen is there before the logo goes. It must leave
    // this screen alive until it returns, because the next line still uses it.
    if (OnFinished)
        OnFinished();
    companyLogo->SetActive(false);
}

void MainMenuUIController::TransitionIn(std::function<void()> OnFinishTransition)
{
    StartRoutine(Utils::TransitionRoutine(startscreenTransitionIn, std::move(OnFinishTransition)));
}

void MainMenuUIController::TransitionOut(std::function<void()> OnFinishTransition)
{
    StartRoutine(Utils::TransitionRoutine(startscreenTransitionOut, std::move(OnFinishTransition)));
}

} // namespace Tovak
