#pragma once

#include "engine/scene/Routine.h"

#include <vector>

namespace Engine {

class Component;
class Routines;

// One started routine, with all that it awaits. Its memory is reused, never given back, so that
// stale entries of the queues can still be recognised.
struct RoutineRun : Detail::Suspension
{
    std::coroutine_handle<> root; // lives in `body`
    Routines* home = nullptr;
    uint32_t waits = 0;
    uint32_t generation = 0;
    bool executing = false;
    Component* owner = nullptr;
    RoutineRun* previous = nullptr;
    RoutineRun* next = nullptr;
    std::optional<Routine> body;
};

// Runs the routines of all components. A routine that waits for a time is not touched before it.
class Routines
{
public:
    RoutineHandle Start(Component& owner, Routine routine);
    void Stop(RoutineRun& run);
    void StopAll(Component& owner);

    void BeginFrame(uint32_t frame, double gameTime, double realTime);
    void ResumeDue();
    void ResumeEndOfFrame();

    size_t Count() const { return count_; }

private:
    struct Entry
    {
        RoutineRun* run;
        uint32_t waits;
        uint32_t frame; // the frame in which the wait began: it ends in a later one
        bool IsStale() const { return run->waits != waits; }
    };
    struct Timed : Entry
    {
        double due;
        uint64_t order;
        bool operator<(const Timed& other) const // for a heap whose top is the earliest
        {
            return due != other.due ? due > other.due : order > other.order;
        }
    };

    void Enqueue(RoutineRun& run);
    void ResumeTimers(std::vector<Timed>& timers, double now);
    void Execute(RoutineRun& run);
    void End(RoutineRun& run);
    void Release(RoutineRun& run);
    bool IsConditionMet(RoutineRun& run);

    std::vector<Entry> frameWaits_, frameWaitsNow_, endOfFrame_, endOfFrameNow_;
    std::vector<Timed> gameTimers_, realTimers_, dueNow_;
    uint32_t frame_ = 0;
    uint64_t order_ = 0;
    double gameTime_ = 0;
    double realTime_ = 0;
    size_t count_ = 0;
};

} // namespace Engine
