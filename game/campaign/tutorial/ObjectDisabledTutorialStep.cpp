/*
 * Points at a button and waits for the player to press it. StartStep settles which button is
 * meant, listens for its click and starts a routine that shows the step once the button is there,
 * at rest and usable. The click, or a skip from TutorialService, ends in DisableStep, which takes
 * everything down and fires OnStepFinished.
 */
#include "game/campaign/tutorial/ObjectDisabledTutorialStep.h"

#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/Rect.h"
#include "game/campaign/ITutorialService.h"
#include "game/campaign/tutorial/TutorialStepInfo.h"
#include "game/core/ServiceProvider.h"
#include "game/ui/framework/Utils.h"
#include "game/ui/framework/layout/HighLightableObject.h"
#include "game/ui/screens/tutorial/ITutorialUIService.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<ObjectDisabledTutorialStep> registration("ObjectDisabledTutorialStep");
}

void ObjectDisabledTutorialStep::Describe(Fields& f)
{
    TutorialStep::Describe(f);
    f("TargetButton", TargetButton)("FingerPosition", FingerPosition)("FingerDirection", FingerDirection);
}

bool ObjectDisabledTutorialStep::StartStep(bool, bool)
{
    if (isActive)
        return true;
    // At -1 the fields are used as they stand. Otherwise a registered info replaces all three, and
    // an index nobody knows leaves them alone.
    if (StepInfoIndex != -1)
        if (const auto* info = Service<ITutorialService>().TryGetStepInfo(StepInfoIndex)) {
            HighLightObject = info->HighLightObject;
            FingerPosition = info->FingerTransform;
            TargetButton = info->TargetButton;
        }
    // Without a button no press could ever end the step, so it does not start.
    if (!TargetButton) {
        Log::Error("a tutorial step has no button to point at: " + Object().Path());
        return false;
    }
    isActive = true;
    TargetButton->Clicked.Add(this, &ObjectDisabledTutorialStep::DisableStep);
    waitRoutine = StartRoutine(ShowWhenReady());
    return true;
}

Routine ObjectDisabledTutorialStep::ShowWhenReady()
{
    // The button may belong to a screen that is not open yet. If it is destroyed meanwhile, both
    // loops end and the step is not shown.
    while (TargetButton && !TargetButton->Object().IsActive())
        co_await NextFrame();
    auto& screen = Service<ITutorialUIService>();
    screen.ShowBlackBackground();
    // A screen that still opens moves and grows: what is lifted then would stay too small. Some buttons never
    // rest.
    constexpr int MostFrames = 120;
    Area before;
    for (int frame = 0; TargetButton; ++frame) {
        const Area now = TargetButton->Find<Rect>()->ScreenArea();
        // Resting means the same area in two frames running, so a still button normally passes at
        // frame 1. One that keeps moving is accepted from frame 120 on, but only when it can be
        // pressed: that wait has no limit.
        if ((now == before || frame >= MostFrames) && Utils::IsButtonInteractable(*TargetButton))
            break;
        before = now;
        co_await NextFrame();
    }
    if (TargetButton)
        screen.ShowObjectStep(*this);
}

void ObjectDisabledTutorialStep::DisableStep()
{
    // A skip calls this for whole lists, including steps that never started; those end here
    // without an event.
    if (!std::exchange(isActive, false))
        return;
    // A step closed before its button was ready must not appear afterwards.
    waitRoutine.Stop();
    Service<ITutorialUIService>().DisableInstant();
    // Otherwise the listener would stay on the button and be added again at the next start.
    if (TargetButton)
        TargetButton->Clicked.Remove(this, &ObjectDisabledTutorialStep::DisableStep);
    OnStepFinished();
    if (isActive) // it is the next one, too
        return;
    // Cleared only after the test above: a step started again by the event has set these anew and
    // still needs them.
    HighLightObject = nullptr;
    FingerPosition = nullptr;
    TargetButton = nullptr;
}

} // namespace Tovak
