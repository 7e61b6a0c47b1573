/*
 * Shows tutorial steps over the rest of the UI, either as a message with an ok button or as a
 * finger that points at something. Both kinds pass through Prepare, which wipes what an earlier
 * step left; a message then unfolds in MessageRoutine, while an object step appears at once.
 * Disale plays the leaving and reports back through a callback, DisableInstant cuts everything
 * short without one. The routines belong to this component, so StopAllRoutines ends whatever is
 * still entering or leaving.
 */
#include "game/ui/screens/tutorial/TutorialUIController.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "game/campaign/tutorial/MessageTutorialStep.h"
#include "game/campaign/tutorial/ObjectDisabledTutorialStep.h"
#include "game/core/input/WordsByKeys.h"
#include "game/ui/framework/Utils.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/layout/HighLightableObject.h"
#include "game/ui/screens/tutorial/HighLightMasksController.h"
#include "game/ui/screens/tutorial/TutorialFingerUIController.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<TutorialUIController> registration("TutorialUIController");
}

void TutorialUIController::Describe(Fields& f)
{
    f("parent", parent)("stepsParent", stepsParent)("skipButton", skipButton);
    f("blackBackground", blackBackground)("messageBackground", messageBackground)("messageText", messageText);
    f("messageInFeedbacks", messageInFeedbacks)("messageOutFeedbacks", messageOutFeedbacks);
    f("okButton", okButton)("okButtonInFeedbacks", okButtonInFeedbacks);
    f("okButtonOutFeedbacks", okButtonOutFeedbacks)("finger", finger);
    f("highLightMasksController", highLightMasksController);
    f("inFeedbacks", inFeedbacks)("outFeedbacks", outFeedbacks)("canvasGroup", canvasGroup);
}

void TutorialUIController::ShowMessageStep(MessageTutorialStep& step, bool isFirst)
{
    Prepare(step.ShowBlackBackaground);
    StartRoutine(MessageRoutine(step, isFirst));
}

// The step is read again after each wait, so it has to live until the button is in. The delays add
// up: in a later step with a MessageDelay of 0.5, message feedbacks of 1 second, a HighlightDelay
// of 0.2 and an OkButtonDelay of 1, the button appears after 2.7 seconds.
Routine TutorialUIController::MessageRoutine(Ref<MessageTutorialStep> step, bool isFirst)
{
    if (isFirst) {
        const float seconds = Utils::PlayInRealTime(inFeedbacks);
        co_await RealSeconds(seconds);
    }
    co_await RealSeconds(step->MessageDelay);
    if (!step->LocalizedMessage.IsEmpty()) {
        messageBackground->SetActive(true);
        messageText->SetText(WordsByKeys(step->LocalizedMessage));
        const float seconds = Utils::PlayInRealTime(messageInFeedbacks);
        co_await RealSeconds(seconds);
    }
    if (step->HighLightObject) {
        co_await RealSeconds(step->HighlightDelay);
        HighLight(*step);
    }
    co_await RealSeconds(step->OkButtonDelay);
    okButton->Object().SetActive(true);
    // The same button serves one message step after another; a listener left over would disable an
    // earlier step as well.
    okButton->ClearAllListeners();
    okButton->AddListenerBeforeFeedbacks(step.Get(), &MessageTutorialStep::DisableStep);
    Utils::PlayInRealTime(okButtonInFeedbacks);
}

void TutorialUIController::ShowObjectStep(ObjectDisabledTutorialStep& step)
{
    Prepare(step.ShowBlackBackaground);
    // FingerPosition is used without a test, so the step must have one. No ok button comes with
    // this kind of step.
    finger->Enable(true, step.FingerPosition->Position(), step.FingerDirection);
    finger->Say(step.LocalizedMessage);
    HighLight(step);
}

void TutorialUIController::ShowBlackBackground()
{
    Prepare(true);
}

void TutorialUIController::Prepare(bool isDark)
{
    StopAllRoutines(); // what still leaves would hide what comes
    for (const auto& feedbacks : {messageOutFeedbacks, okButtonOutFeedbacks, outFeedbacks})
        if (feedbacks)
            feedbacks->Stop();
    parent->SetActive(true);
    stepsParent->SetActive(true);
    canvasGroup->SetAlpha(1);
    // ClosingRoutine and DisableInstant switch interaction off; without this line the next step's
    // button could not be pressed.
    canvasGroup->SetInteractable(true);
    blackBackground->SetActive(isDark);
    HideStepVisuals();
}

void TutorialUIController::HideStepVisuals()
{
    finger->Enable(false);
    messageBackground->SetActive(false);
    okButton->Object().SetActive(false);
    highLightMasksController->Disable();
    // HighLight may have hidden the button for the step before.
    ShowSkipButton(true);
}

void TutorialUIController::HighLight(const TutorialStep& step)
{
    if (!step.HighLightObject)
        return;
    highLightMasksController->Enable({step.HighLightObject.Get()});
    // Whoever means the control below must not skip everything.
    const auto* lifted = step.HighLightObject->Find<Rect>();
    const auto* corner = skipButton->Find<Rect>();
    // Any overlap, however small, hides the button, and it stays hidden until HideStepVisuals runs
    // again. An object without a Rect leaves it visible.
    if (lifted && corner && !lifted->ScreenArea().Within(corner->ScreenArea()).IsEmpty())
        ShowSkipButton(false);
}

void TutorialUIController::Disale(std::function<void()> OnFinished, bool isLast)
{
    // A message step may still be waiting to bring in its button, which would then appear in the
    // middle of the closing.
    StopAllRoutines();
    StartRoutine(ClosingRoutine(std::move(OnFinished), isLast));
}

Routine TutorialUIController::ClosingRoutine(std::function<void()> OnFinished, bool isLast)
{
    canvasGroup->SetInteractable(false);
    finger->Enable(false);
    // Leave starts each exit without waiting for it, so they run side by side and only the longest
    // counts. With 0.4 seconds for the message, 0.3 for the button and 0.8 for outFeedbacks, the
    // last step waits 0.8 and the others 0.4.
    float seconds = Leave(messageBackground, messageOutFeedbacks);
    seconds = std::max(seconds, Leave(okButton->Object(), okButtonOutFeedbacks));
    if (isLast)
        seconds = std::max(seconds, Utils::PlayInRealTime(outFeedbacks));
    highLightMasksController->Disable();
    if (seconds > 0)
        co_await RealSeconds(seconds);
    stepsParent->SetActive(false);
    // This has to stay last: the callback may show the next step, whose Prepare stops this routine
    // and turns stepsParent on again.
    if (OnFinished)
        OnFinished();
}

// Gives the seconds that it takes; nothing for what isn't there.
float TutorialUIController::Leave(Ref<SceneObject> object, Ref<FeedbackSequence> feedbacks)
{
    if (!object->IsActive())
        return 0;
    // The routine outlives this call, so the lambda keeps its own copy of the reference. If the
    // routine is stopped halfway the object is not hidden here; Prepare and DisableInstant do that
    // through HideStepVisuals.
    StartRoutine(Utils::TransitionRoutine(feedbacks, [object] { object->SetActive(false); }));
    return feedbacks ? feedbacks->TotalDuration() : 0;
}

void TutorialUIController::DisableInstant()
{
    // This also drops a closing under way, and its OnFinished is then not called.
    StopAllRoutines();
    canvasGroup->SetInteractable(false);
    HideStepVisuals();
    stepsParent->SetActive(false);
}

void TutorialUIController::SetupSkipButton(std::function<void()> handler)
{
    skipButton->AddListenerBeforeFeedbacks(this, std::move(handler));
}

void TutorialUIController::ShowSkipButton(bool enable)
{
    skipButton->Object().SetActive(enable);
}

void TutorialUIController::EnableTutorialScreen(bool enable)
{
    // Prepare turns the parent on and closing a step leaves it on, so hiding it is left to this
    // call.
    parent->SetActive(enable);
}

} // namespace Tovak
