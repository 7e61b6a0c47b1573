/*
 * A click starts a routine that plays the press sequence, raises the first event, waits for the
 * sequence's length in real time and raises the second. OnClick stops the previous routine first,
 * so at most one press is under way. Two pieces of state let other code step in during the wait:
 * isHeldBack decides whether the routine unlocks the button again, and bindings decides whether
 * the second event still fires. State changes also drive the graying and the pressed scale.
 */
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/log/Log.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/visual/Material.h"
#include "game/core/TypeName.h"
#include "game/ui/framework/Utils.h"

namespace Tovak {

using namespace Engine;

namespace {
const RegisterComponent<ButtonWithFeedbacks> registration("ButtonWithFeedbacks");
}

void ButtonWithFeedbacks::Describe(Fields& fields)
{
    Button::Describe(fields);
    fields("grayOutWhenNotInteractable", grayOutWhenNotInteractable);
    fields("notInteractableOnFeedbacks", notInteractableOnFeedbacks);
    fields("resetInteractableOnEnable", resetInteractableOnEnable);
    fields("feedbacks", feedbacks)("disabledMaterial", disabledMaterial)("text", text);
    fields("overrideScale", overrideScale)("doNotResetScale", doNotResetScale);
}

void ButtonWithFeedbacks::OnCreated()
{
    // A zero x means that no override was given, and the scale stays 1.
    if (overrideScale.x != 0)
        originalScale = overrideScale;
    if (!text)
        text = FindInChildren<Label>();
}

void ButtonWithFeedbacks::OnEnabled()
{
    Button::OnEnabled();
    if (grayOutWhenNotInteractable)
        SetButtonGrayed(!IsInteractable());
    // A press interrupted by hiding must not raise its second event once the button is shown
    // again.
    StopAllRoutines();
    if (!doNotResetScale)
        Object().SetLocalScale(originalScale); // a press may have been cut short
    if (resetInteractableOnEnable)
        SetInteractable(true);
}

void ButtonWithFeedbacks::OnStart()
{
    if (!feedbacks)
        feedbacks = FindInChildren<FeedbackSequence>(false);
    Clicked.Add(this, &ButtonWithFeedbacks::OnClick);
}

void ButtonWithFeedbacks::ClearAllListeners()
{
    ++bindings;
    OnBeforeFeedbacks.Clear();
    OnAfterFeedbacks.Clear();
}

Label* ButtonWithFeedbacks::Text() const
{
    return text ? text.Get() : FindInChildren<Label>();
}

void ButtonWithFeedbacks::SetButtonGrayed(bool grayed)
{
    const float alpha = grayed ? 0.5f : 1;
    if (Graphic* image = TargetGraphic()) {
        image->SetMaterial(grayed ? disabledMaterial : nullptr);
        image->SetAlpha(alpha);
    }
    if (Label* label = Text())
        label->SetAlpha(alpha);
}

void ButtonWithFeedbacks::DebugAllListeners() const
{
    Log::Info("ON BEFORE");
    const auto types = OnBeforeFeedbacks.SubscriberTypes();
    for (const std::type_info* type : types)
        Log::Info(FullNameOf(*type));
    if (types.empty())
        Log::Info("no listeners");
}

void ButtonWithFeedbacks::OnStateChanged(ControlState state)
{
    Button::OnStateChanged(state);
    if (grayOutWhenNotInteractable)
        SetButtonGrayed(state == ControlState::Disabled);
    const bool isHeld = state == ControlState::Pressed;
    // Acts only when the held state flips, so a change between other states leaves the scale
    // alone. With an original scale of 1, holding gives 0.94.
    if (std::exchange(wasHeld, isHeld) != isHeld && !doNotResetScale)
        Object().SetLocalScale(isHeld ? 0.94f * originalScale : originalScale);
}

void ButtonWithFeedbacks::OnClick()
{
    feedbacksRoutine.Stop();
    feedbacksRoutine = StartRoutine(Press());
}

Routine ButtonWithFeedbacks::Press()
{
    if (notInteractableOnFeedbacks) {
        SetInteractable(false);
        isHeldBack = true;
    }
    const bool hasFeedbacks = static_cast<bool>(feedbacks);
    const float seconds = Utils::PlayInRealTime(feedbacks);
    OnBeforeFeedbacks();
    const int pressed = bindings;
    if (hasFeedbacks)
        co_await RealSeconds(seconds);
    // If a listener called SetButtonInteractable(false) during the press, the flag is already
    // cleared and the button stays locked. Unlocking comes before the second event, so its
    // listeners can still lock the button again.
    if (std::exchange(isHeldBack, false)) // nobody has decided otherwise meanwhile
        SetInteractable(true);
    if (pressed == bindings)
        OnAfterFeedbacks();
}

} // namespace Tovak
