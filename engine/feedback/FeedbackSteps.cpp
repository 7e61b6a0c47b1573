#include "engine/feedback/FeedbackSteps.h"

#include "engine/feedback/FeedbackSequence.h"
#include "engine/feedback/FeedbackTargets.h"

namespace Engine {

void TweenFeedback::OnBegin()
{
    if (!std::exchange(cut_, true))
        base_ = Read();
}

void TweenFeedback::OnProgress(float progress)
{
    const Vec3 value = from + (to - from) * curve(progress); // curves may overshoot
    Write(relative ? Combine(base_, value) : value);
    if (progress >= 1)
        cut_ = false;
}

void TweenFeedback::Describe(Fields& fields)
{
    FeedbackStep::Describe(fields);
    fields("curve", curve)("from", from)("to", to)("relative", relative);
}

ScaleFeedback::ScaleFeedback()
{
    to = Vec3(1);
}
Vec3 ScaleFeedback::Read() const
{
    return Target().LocalScale();
}
void ScaleFeedback::Write(Vec3 value)
{
    Target().SetLocalScale(value);
}

Vec3 RotationFeedback::Read() const
{
    return ToEuler(Target().LocalRotation());
}
void RotationFeedback::Write(Vec3 value)
{
    Target().SetLocalRotation(FromEuler(value));
}

void PositionFeedback::OnBegin()
{
    TweenFeedback::OnBegin();
    origin_ = Target().Position();
}

void PositionFeedback::OnProgress(float progress)
{
    if (SceneObject* end = destination.Get()) {
        Target().SetPosition(origin_ + (end->Position() - origin_) * curve(progress));
        cut_ = false;
    } else
        TweenFeedback::OnProgress(progress);
}

Vec3 PositionFeedback::Read() const
{
    const auto* placed = Target().Find<Placeable>();
    return placed ? placed->Place() : Target().LocalPosition();
}

void PositionFeedback::Write(Vec3 value)
{
    if (auto* placed = Target().Find<Placeable>())
        placed->SetPlace(value);
    else
        Target().SetLocalPosition(value);
}

void PositionFeedback::Describe(Fields& fields)
{
    TweenFeedback::Describe(fields);
    fields("destination", destination);
}

void AlphaFeedback::OnProgress(float progress)
{
    if (auto* faded = Target().Find<Fadable>())
        faded->SetAlpha(from + (to - from) * curve(progress));
}

void AlphaFeedback::Describe(Fields& fields)
{
    FeedbackStep::Describe(fields);
    fields("curve", curve)("from", from)("to", to);
}

void ColorFeedback::OnProgress(float progress)
{
    if (auto* tinted = Target().Find<Tintable>())
        tinted->SetTint(colors(progress));
}

void ColorFeedback::Describe(Fields& fields)
{
    FeedbackStep::Describe(fields);
    fields("colors", colors);
}

void ActiveFeedback::OnBegin()
{
    Target().SetActive(state);
}

void ActiveFeedback::Describe(Fields& fields)
{
    FeedbackStep::Describe(fields);
    fields("state", state);
}

namespace {
const RegisterAsset<ScaleFeedback> scale("ScaleFeedback");
const RegisterAsset<RotationFeedback> rotation("RotationFeedback");
const RegisterAsset<PositionFeedback> position("PositionFeedback");
const RegisterAsset<AlphaFeedback> alpha("AlphaFeedback");
const RegisterAsset<ColorFeedback> color("ColorFeedback");
const RegisterAsset<ActiveFeedback> active("ActiveFeedback");
const RegisterAsset<PauseFeedback> pause("PauseFeedback");
const RegisterAsset<EventFeedback> event("EventFeedback");
} // namespace

} // namespace Engine
