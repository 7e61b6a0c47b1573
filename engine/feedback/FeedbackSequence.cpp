/*
 * Gives each active step its time to begin and moves the steps along the game's clock or the real
 * one. Play stops the old run, schedules the steps, enters the sequence in FeedbackSystem and
 * advances once right away. Advance takes it out again when no step is playing any more, and
 * raises Finished only after a whole play.
 */
#include "engine/feedback/FeedbackSequence.h"

#include "engine/feedback/FeedbackSystem.h"
#include "engine/log/Log.h"
#include "engine/scene/World.h"

namespace Engine {

namespace {

// Calls `take` with each active step and the second at which it begins; gives the total duration.
template <class Steps, class Take> float Schedule(const Steps& steps, Take take)
{
    float from = 0, end = 0;
    for (const auto& step : steps) {
        if (!step || !step->active)
            continue;
        // A pause begins when all before it has ended, and what follows counts from its end. After
        // a step of 1 s, a pause of 0.5 s ends at 1.5, and a step with a delay of 0.2 begins at
        // 1.7.
        if (step->IsPause())
            from = end;
        const float begin = from + step->delay;
        end = std::max(end, begin + step->Duration());
        if (step->IsPause())
            from = end;
        take(step, begin);
    }
    return end;
}

} // namespace

void FeedbackSequence::OnCreated()
{
    for (const auto& step : steps_)
        step->sequence_ = this;
}

void FeedbackSequence::OnDisabled()
{
    Stop();
}

void FeedbackSequence::Describe(Fields& fields)
{
    fields("realTime", realTime)("steps", steps_);
}

void FeedbackSequence::Add(std::shared_ptr<FeedbackStep> step)
{
    step->sequence_ = this;
    steps_.push_back({std::move(step)});
}

void FeedbackSequence::Play()
{
    Play(Object().Position());
}

void FeedbackSequence::Play(Vec3 position, float intensity)
{
    Stop();
    if (!IsActiveAndEnabled())
        return;
    const double start = Start();
    Schedule(steps_, [&](const Inline<FeedbackStep>& step, float begin) {
        step->Begin(*this, start + static_cast<double>(begin), position, intensity);
    });
    whole_ = true;
    List(true);
    Advance(start);
}

void FeedbackSequence::Stop()
{
    // Tells an Advance that is still in its loop that its run is over.
    ++plays_;
    whole_ = false;
    List(false);
    for (size_t i = 0; i < steps_.size(); ++i)
        steps_[i]->Stop();
}

float FeedbackSequence::TotalDuration() const
{
    return Schedule(steps_, [](const auto&, float) {});
}

ConditionWait FeedbackSequence::Ended()
{
    // Also ends the wait when the sequence is stopped or destroyed, where Finished is not raised.
    return Until([self = Ref<FeedbackSequence>(this)] { return !self || !self->IsPlaying(); });
}

// The frame's own step still comes, or is just over: either way it counts, so that whoever waits
// for the total duration finds all steps at their end.
double FeedbackSequence::Start() const
{
    const Time& time = GetWorld().GetTime();
    return realTime ? time.Real() - static_cast<double>(time.UnscaledDelta())
                    : time.Game() - static_cast<double>(time.Delta());
}

void FeedbackSequence::List(bool listed)
{
    // Does nothing when the state is unchanged. The order number is kept because Remove needs the
    // one given to Add.
    if (std::exchange(listed_, listed) == listed)
        return;
    auto& system = GetWorld().System<FeedbackSystem>();
    if (listed)
        system.playing_.Add(*this, order_ = ++system.plays_);
    else
        system.playing_.Remove(*this, order_);
}

void FeedbackSequence::Advance()
{
    const Time& time = GetWorld().GetTime();
    Advance(realTime ? time.Real() : time.Game());
}

void FeedbackSequence::Advance(double now)
{
    const uint32_t plays = plays_;
    bool isOver = true;
    for (size_t i = 0; i < steps_.size(); ++i) {
        // A copy of the pointer keeps the step alive if it changes the list while it runs.
        const std::shared_ptr<FeedbackStep> step = steps_[i].value;
        try {
            step->Advance(now);
        } catch (...) {
            Log::Failure(Object().Path() + ", " + AssetType::NameOf(*step), std::current_exception());
            // A step that fails is ended alone; the others go on.
            step->playing_ = false;
        }
        if (plays != plays_)
            return;
        isOver &= !step->playing_;
    }
    if (!isOver)
        return;
    // Left before Finished is raised, so that a handler may play the sequence again.
    List(false);
    if (std::exchange(whole_, false))
        Finished();
}

namespace {
const RegisterComponent<FeedbackSequence> registration("FeedbackSequence");
}

} // namespace Engine
