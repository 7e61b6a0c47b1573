/*
 * Moves a fill, and a second bar behind it, towards a target by changing their right anchors.
 * UpdateBar01 only sets the target, and OnUpdate does the moving; SetBar01 puts all three values
 * in one place, which leaves OnUpdate nothing to do.
 */
#include "engine/ui/ProgressBar.h"

#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "engine/ui/Rect.h"

namespace Engine {

namespace {

const RegisterComponent<ProgressBar> registration("ProgressBar");

float PartOf(float value, float min, float max)
{
    return max > min ? Clamp01((value - min) / (max - min)) : 0;
}

float Towards(float from, float to, float step)
{
    // Ends exactly on the target, which the comparison in OnUpdate relies on to stop.
    return from < to ? std::min(from + step, to) : std::max(from - step, to);
}

} // namespace

void ProgressBar::Describe(Fields& fields)
{
    fields("fill", fill_)("delayed", delayed_)("value", target_)("seconds", seconds_)("delay", delay_);
    fields.Check(seconds_ >= 0, "seconds", "0 or more");
}

void ProgressBar::OnCreated()
{
    SetBar01(target_);
}

void ProgressBar::OnDisabled()
{
    SetBar01(target_);
}

void ProgressBar::UpdateBar(float value, float min, float max)
{
    UpdateBar01(PartOf(value, min, max));
}

void ProgressBar::UpdateBar01(float part)
{
    target_ = Clamp01(part);
    // Each new value starts the wait again, so quick losses in a row are shown by the late bar as
    // one.
    waited_ = 0;
    if (!IsActiveAndEnabled())
        SetBar01(part);
}

void ProgressBar::SetBar(float value, float min, float max)
{
    SetBar01(PartOf(value, min, max));
}

void ProgressBar::SetBar01(float part)
{
    target_ = shown_ = late_ = Clamp01(part);
    Show();
}

void ProgressBar::OnUpdate()
{
    if (shown_ == target_ && late_ == target_)
        return;
    const float passed = GetWorld().GetTime().UnscaledDelta();
    // A share of the full bar: 0.05 of 0.25 seconds moves it by 0.2, so half the bar takes half
    // the time.
    const float step = seconds_ > 0 ? passed / seconds_ : 1;
    shown_ = Towards(shown_, target_, step);
    waited_ += passed;
    // On the way up the late bar goes along with the fill; only on the way down does it wait.
    if (late_ < shown_)
        late_ = shown_;
    else if (waited_ > delay_)
        late_ = Towards(late_, shown_, step);
    Show();
}

void ProgressBar::Show()
{
    if (fill_)
        fill_->SetAnchors(Vec2(0), {shown_, 1});
    if (delayed_)
        delayed_->SetAnchors(Vec2(0), {late_, 1});
}

} // namespace Engine
