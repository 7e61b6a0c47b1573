#include "engine/scene/Routines.h"

#include "engine/log/Log.h"
#include "engine/scene/Component.h"

#include <algorithm>
#include <deque>

namespace Engine {

namespace {

// Handles may outlive the world that ran their routine, so the records belong to the process.
struct Pool
{
    std::deque<RoutineRun> all;
    std::vector<RoutineRun*> free;

    static Pool& Get()
    {
        static Pool* pool = new Pool;
        return *pool;
    }
};

// Frame times are sums of 1/60 s: a wait of one second must end in the sixtieth frame.
constexpr double Tolerance = 1e-6;

} // namespace

bool RoutineHandle::IsRunning() const noexcept
{
    return run_ && run_->generation == generation_ && !run_->stopped;
}

void RoutineHandle::Stop()
{
    if (IsRunning())
        run_->home->Stop(*run_);
}

// The short way is for those that go on in the next frame: most of them, and again and again.
inline void Routines::Execute(RoutineRun& run)
{
    ++run.waits;
    run.executing = true;
    run.resume.resume();
    run.executing = false;
    if (run.stopped || run.root.done()) [[unlikely]]
        End(run);
    else if (run.wait->kind_ == Wait::Kind::Frame)
        frameWaits_.push_back({&run, run.waits, frame_});
    else
        Enqueue(run);
}

void Routines::Enqueue(RoutineRun& run)
{
    const Entry entry{&run, run.waits, frame_};
    if (run.wait->kind_ == Wait::Kind::EndOfFrame)
        return endOfFrame_.push_back(entry);
    const bool isGameTime = run.wait->kind_ == Wait::Kind::GameTime;
    std::vector<Timed>& timers = isGameTime ? gameTimers_ : realTimers_;
    timers.push_back({entry, (isGameTime ? gameTime_ : realTime_) + run.wait->seconds_, ++order_});
    std::push_heap(timers.begin(), timers.end());
}

void Routines::End(RoutineRun& run)
{
    if (run.root.done())
        if (const auto& failure = run.body->handle_.promise().failure)
            Log::Failure("a routine of " + run.owner->Object().Path(), failure);
    if (run.stopped)
        Release(run);
    else
        Stop(run);
}

RoutineHandle Routines::Start(Component& owner, Routine routine)
{
    Pool& pool = Pool::Get();
    RoutineRun* run;
    if (pool.free.empty())
        run = &pool.all.emplace_back();
    else {
        run = pool.free.back();
        pool.free.pop_back();
    }
    run->home = this;
    run->owner = &owner;
    run->stopped = false;
    run->previous = nullptr;
    run->next = owner.routines_;
    if (run->next)
        run->next->previous = run;
    owner.routines_ = run;
    ++count_;

    routine.handle_.promise().run = run;
    run->resume = run->root = routine.handle_;
    run->condition = nullptr;
    run->body.emplace(std::move(routine));
    const RoutineHandle handle(run, run->generation);
    Execute(*run);
    return handle;
}

void Routines::Stop(RoutineRun& run)
{
    if (run.stopped)
        return;
    run.stopped = true;
    ++run.waits;
    if (run.previous)
        run.previous->next = run.next;
    else
        run.owner->routines_ = run.next;
    if (run.next)
        run.next->previous = run.previous;
    if (!run.executing)
        Release(run);
}

void Routines::StopAll(Component& owner)
{
    while (owner.routines_)
        Stop(*owner.routines_);
}

void Routines::BeginFrame(uint32_t frame, double gameTime, double realTime)
{
    frame_ = frame;
    gameTime_ = gameTime;
    realTime_ = realTime;
}

void Routines::ResumeDue()
{
    std::swap(frameWaits_, frameWaitsNow_);
    for (const Entry& entry : frameWaitsNow_) {
        if (entry.IsStale()) [[unlikely]]
            continue;
        const bool isOver = entry.frame != frame_ && (!entry.run->condition || IsConditionMet(*entry.run));
        if (isOver) [[likely]]
            Execute(*entry.run);
        else if (!entry.IsStale()) // the condition itself may have stopped it
            frameWaits_.push_back(entry);
    }
    frameWaitsNow_.clear();
    ResumeTimers(gameTimers_, gameTime_);
    ResumeTimers(realTimers_, realTime_);
}

void Routines::ResumeTimers(std::vector<Timed>& timers, double now)
{
    // Taken out first: a routine that waits again, for no time at all, goes on in the next frame.
    while (!timers.empty() && timers.front().due <= now + Tolerance) {
        std::pop_heap(timers.begin(), timers.end());
        dueNow_.push_back(timers.back());
        timers.pop_back();
    }
    for (Timed& entry : dueNow_) {
        if (entry.IsStale())
            continue;
        if (entry.frame == frame_) {
            timers.push_back(entry);
            std::push_heap(timers.begin(), timers.end());
        } else
            Execute(*entry.run);
    }
    dueNow_.clear();
}

void Routines::ResumeEndOfFrame()
{
    std::swap(endOfFrame_, endOfFrameNow_);
    for (const Entry& entry : endOfFrameNow_)
        if (!entry.IsStale())
            Execute(*entry.run);
    endOfFrameNow_.clear();
}

bool Routines::IsConditionMet(RoutineRun& run)
{
    ConditionWait& wait = *run.condition;
    run.executing = true;
    bool met = true;
    try {
        met = wait.condition_();
    } catch (...) {
        wait.failure_ = std::current_exception(); // raised where the routine waits
    }
    run.executing = false;
    if (run.stopped) {
        Release(run);
        return false;
    }
    if (met)
        run.condition = nullptr;
    return met;
}

void Routines::Release(RoutineRun& run)
{
    ++run.generation;
    --count_;
    // Its locals may start or stop other routines while they are destroyed.
    const std::optional<Routine> body = std::exchange(run.body, std::nullopt);
    run.owner = nullptr;
    Pool::Get().free.push_back(&run);
}

} // namespace Engine
