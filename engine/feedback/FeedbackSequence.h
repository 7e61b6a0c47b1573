#pragma once

#include "engine/scene/SceneObject.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackStep.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

#include <typeinfo>

namespace Engine {

// Timed steps that make a moment felt: a hit, a press, a screen's arrival. Game logic waits for
// their durations, so they run without a screen too.
class FeedbackSequence : public Component
{
public:
    bool realTime = false; // goes on while the game's time stands
    Event<> Finished;      // all steps are over; not raised when stopped

    // From the start, with the authored values, whatever was playing. Nothing on a hidden object.
    void Play(); // at its object
    void Play(Vec3 position, float intensity = 1);
    // Leaves all values where they are.
    void Stop();
    bool IsPlaying() const { return listed_; }
    // As the steps are now.
    float TotalDuration() const;
    // `co_await sequence->Ended();`
    ConditionWait Ended();

    // Steps may be edited at any time, best between two plays.
    size_t StepCount() const { return steps_.size(); }
    FeedbackStep& Step(size_t index) const { return *steps_.at(index); }
    void Add(std::shared_ptr<FeedbackStep> step);
    template <class T> T& Add()
    {
        auto step = std::make_shared<T>();
        T& added = *step;
        Add(std::move(step));
        return added;
    }

    // By exact class; none when there is none.
    template <class T> std::vector<T*> All() const
    {
        std::vector<T*> found;
        for (const auto& step : steps_)
            if (const FeedbackStep& given = *step; typeid(given) == typeid(T))
                found.push_back(static_cast<T*>(step.Get()));
        return found;
    }
    template <class T> T* First() const
    {
        const auto all = All<T>();
        return all.empty() ? nullptr : all.front();
    }
    template <class T> T* Last() const
    {
        const auto all = All<T>();
        return all.empty() ? nullptr : all.back();
    }

    void OnCreated() override;
    void OnDisabled() override;
    void Describe(Fields& fields) override;

private:
    friend class FeedbackStep;
    friend class FeedbackSystem;
    double Start() const; // the clock's time from which steps that begin now count
    void List(bool listed);
    void Advance(); // to the clock's time
    void Advance(double now);

    std::vector<Inline<FeedbackStep>> steps_;
    uint64_t order_ = 0;
    uint32_t plays_ = 0; // a new play or a stop ends the step through the old one
    bool listed_ = false;
    bool whole_ = false; // played as a whole, not just single steps
};

// Where authors may leave the sequence out.
inline void Play(const Ref<FeedbackSequence>& feedbacks)
{
    if (feedbacks)
        feedbacks->Play();
}
inline void Play(const Ref<FeedbackSequence>& feedbacks, Vec3 position, float intensity = 1)
{
    if (feedbacks)
        feedbacks->Play(position, intensity);
}

} // namespace Engine
