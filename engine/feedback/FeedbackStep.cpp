#include "engine/feedback/FeedbackStep.h"

#include "engine/feedback/FeedbackSequence.h"

namespace Engine {

void FeedbackStep::Play(Vec3 position, float intensity)
{
    if (!sequence_ || !sequence_->IsActiveAndEnabled())
        return;
    const double start = sequence_->Start();
    Begin(*sequence_, start, position, intensity);
    sequence_->List(true);
    Advance(start);
}

void FeedbackStep::Begin(FeedbackSequence& sequence, double start, Vec3 position, float intensity)
{
    Stop();
    sequence_ = &sequence;
    start_ = start;
    position_ = position;
    intensity_ = intensity;
    playing_ = true;
    begun_ = false;
}

void FeedbackStep::Stop()
{
    if (std::exchange(playing_, false) && begun_)
        OnStopped();
}

void FeedbackStep::Advance(double now)
{
    constexpr double Hair = 1e-5; // rounding alone must not cost a frame
    const double elapsed = now - start_;
    if (!playing_ || elapsed < -Hair)
        return;
    if (!std::exchange(begun_, true)) {
        OnBegin();
        if (!playing_ || !begun_) // stopped or begun anew by what it did
            return;
    }
    const bool isOver = elapsed >= static_cast<double>(duration) - Hair;
    playing_ = !isOver;
    OnProgress(isOver ? 1 : std::max(0.0f, static_cast<float>(elapsed) / duration));
}

FeedbackSequence& FeedbackStep::Sequence() const
{
    return *sequence_;
}

SceneObject& FeedbackStep::Target() const
{
    SceneObject* given = target.Get();
    return given ? *given : sequence_->Object();
}

void FeedbackStep::Describe(Fields& fields)
{
    fields("active", active)("delay", delay)("duration", duration)("target", target);
    fields.Check(delay >= 0, "delay", "0 seconds or more");
    fields.Check(duration >= 0, "duration", "0 seconds or more");
}

} // namespace Engine
