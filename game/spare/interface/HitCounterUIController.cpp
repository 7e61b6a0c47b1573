/*
 * Turns a hit index into a visible count and picks the feedback that goes with the change.
 * UpdateCounter compares the new count with prevValue, which it keeps between calls, and leaving
 * the sub-map resets both.
 */
#include "game/spare/interface/HitCounterUIController.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/ui/Label.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ServiceProvider.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<HitCounterUIController> registration("HitCounterUIController");
}

void HitCounterUIController::Describe(Fields& f)
{
    f("hitCounterParent", hitCounterParent)("counterText", counterText);
    f("onUpdateCounterFeedbacks", onUpdateCounterFeedbacks);
    f("onPopUpCounterFeedbacks", onPopUpCounterFeedbacks);
    f("onPopOutCounterFeedbacks", onPopOutCounterFeedbacks);
}

void HitCounterUIController::OnStart()
{
    // Hidden by scale and not switched off, because UpdateCounter does nothing more for an
    // inactive parent.
    hitCounterParent->SetLocalScale(Vec3(0));
    Service<IEventAggregator>().Subscribe<OnSubMapExit>(this);
}

void HitCounterUIController::UpdateCounter(int value)
{
    const int number = value + 1;
    if (!hitCounterParent->IsActive() || value == -1) {
        hitCounterParent->SetLocalScale(Vec3(0));
        return;
    }
    if (number < 1) {
        onPopOutCounterFeedbacks->Play();
        prevValue = number;
        return;
    }
    // The index 0 is the first hit and pops the counter up as 1. Index 4 shows 5, with the update
    // feedback if the last count was at least 1.
    if (value == 0)
        onPopUpCounterFeedbacks->Play();
    else if (prevValue >= 1)
        onUpdateCounterFeedbacks->Play();
    counterText->SetText(std::to_string(number));
    prevValue = number;
}

void HitCounterUIController::Handler(const void*, const OnSubMapExit&)
{
    for (const auto& feedbacks :
         {onUpdateCounterFeedbacks, onPopUpCounterFeedbacks, onPopOutCounterFeedbacks})
        feedbacks->Stop();
    // With 0 here, a count that goes on at index 3 shows 4 without the update feedback.
    prevValue = 0;
    hitCounterParent->SetLocalScale(Vec3(0));
}

} // namespace Tovak
