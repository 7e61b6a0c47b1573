/*
 * Plays a feedback sequence when the button above it is clicked, and calls OnFeedbacksFinish once
 * it has ended. The button can be locked meanwhile.
 */
#include "game/spare/interface/AddFeedbacksOnButtonClick.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/log/Log.h"
#include "engine/ui/Button.h"
#include "game/ui/framework/Utils.h"

namespace Tovak {

using namespace Engine;

namespace {
const RegisterComponent<AddFeedbacksOnButtonClick> registration("AddFeedbacksOnButtonClick");
}

void AddFeedbacksOnButtonClick::Describe(Fields& fields)
{
    fields("InteractableOnFeedbacks", InteractableOnFeedbacks);
}

void AddFeedbacksOnButtonClick::OnCreated()
{
    button = FindInParents<Button>();
    onClickFeedbacks = Find<FeedbackSequence>();
    if (button)
        button->Clicked.Add(this, &AddFeedbacksOnButtonClick::OnClick);
    else
        Log::Error("No Button FOund! " + Object().Path());
}

void AddFeedbacksOnButtonClick::OnClick()
{
    StartRoutine(Press());
}

Routine AddFeedbacksOnButtonClick::Press()
{
    if (onClickFeedbacks) {
        // Played and waited for in real time, so a paused game does not leave the button locked.
        const float seconds = Utils::PlayInRealTime(onClickFeedbacks);
        if (!InteractableOnFeedbacks && button)
            button->SetInteractable(false);
        co_await RealSeconds(seconds);
        // Checked again because the button may have been destroyed during the wait.
        if (!InteractableOnFeedbacks && button)
            button->SetInteractable(true);
    }
    // Also reached without a sequence, and then at once, so a listener is told of every finished
    // press either way.
    if (OnFeedbacksFinish)
        OnFeedbacksFinish();
}

} // namespace Tovak
