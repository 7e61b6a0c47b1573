/*
 * Shows a message and, if asked to, holds the game paused until it is closed. StartStep hands the
 * step to the tutorial screen; DisableStep asks that screen to close and leaves the rest to a
 * callback. The close action and its feedbacks therefore do not wait for OnStepFinished, which is
 * fired from that callback.
 */
#include "game/campaign/tutorial/MessageTutorialStep.h"

#include "engine/content/Fields.h"
#include "engine/scene/WhileAlive.h"
#include "engine/scene/World.h"
#include "game/campaign/ITutorialService.h"
#include "game/campaign/tutorial/TutorialStepInfo.h"
#include "game/core/ServiceProvider.h"
#include "game/ui/framework/layout/HighLightableObject.h"
#include "game/ui/screens/tutorial/ITutorialUIService.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<MessageTutorialStep> registration("MessageTutorialStep");
}

void MessageTutorialStep::Describe(Engine::Fields& f)
{
    TutorialStep::Describe(f);
    f("OkButtonDelay", OkButtonDelay)("OnCloseAction", closeFeedbacks);
}

bool MessageTutorialStep::StartStep(bool isFirst, bool last)
{
    if (isActive)
        return true;
    // False means it was not shown, so TutorialService can try the next one when opening a list.
    if (hasPlayed && PlayOnlyOnce)
        return false;
    if (StepInfoIndex != -1)
        if (const auto* info = Service<ITutorialService>().TryGetStepInfo(StepInfoIndex))
            HighLightObject = info->HighLightObject;
    isActive = hasPlayed = true;
    // Kept for DisableStep, which passes it on to the screen.
    isLast = last;
    if (Pause)
        pause.Hold();
    Service<ITutorialUIService>().ShowMessageStep(*this, isFirst);
    return true;
}

void MessageTutorialStep::DisableStep()
{
    // Cleared at once, so a second press while the message closes does not finish the step twice.
    if (!std::exchange(isActive, false))
        return;
    const auto finish = [this] {
        // Released before the event, since a step started by it may hold a pause of its own.
        pause.Release();
        OnStepFinished();
    };
    Service<ITutorialUIService>().Disale(WhileAlive(*this, finish), isLast);
    OnCloseAction();
    Play(closeFeedbacks);
    HighLightObject = nullptr;
}

} // namespace Tovak
