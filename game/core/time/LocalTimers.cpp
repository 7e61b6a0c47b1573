/*
 * Counts time up for each handle, reports the seconds left while the delay is not reached, and
 * then calls once at the end. Tick walks a copy of the table, so callbacks may change the table
 * itself, and the flags removed and isStopped tell the walk what to skip. A finished or stopped
 * countdown stays in the table until it is unregistered or cleared, and Register starts it again.
 */
#include "game/core/time/LocalTimers.h"

#include "engine/log/Log.h"

namespace Tovak {

void LocalTimers::Register(uint8_t handle, float delay, Finished OnFinished, Updated OnTimerUpdated)
{
    // A known handle keeps its entry and its place in the order; only the contents are set anew.
    Timer* timer = Find(handle);
    if (!timer) {
        timer = timers.emplace_back(std::make_shared<Timer>()).get();
        timer->handle = handle;
    }
    timer->OnFinished = std::move(OnFinished);
    timer->OnTimerUpdated = std::move(OnTimerUpdated);
    timer->delay = delay;
    timer->elapsed = 0;
    timer->isStopped = false;
}

void LocalTimers::Unregister(uint8_t handle)
{
    if (Timer* timer = Find(handle)) {
        // Marked before the erase, which frees the timer unless a running tick still holds it.
        timer->removed = true;
        std::erase_if(timers, [timer](const auto& other) { return other.get() == timer; });
    }
}

bool LocalTimers::UpdateCallbacks(uint8_t handle, Finished OnFinished, Updated OnTimerUpdated)
{
    Timer* timer = Find(handle);
    if (!timer)
        return false;
    // elapsed and isStopped stay as they are, so this does not revive a finished countdown.
    timer->OnFinished = std::move(OnFinished);
    timer->OnTimerUpdated = std::move(OnTimerUpdated);
    return true;
}

float LocalTimers::RemainingTime(uint8_t handle) const
{
    const Timer* timer = Find(handle);
    return timer ? timer->RemainingTime() : 0;
}

float LocalTimers::ElapsedTime(uint8_t handle) const
{
    const Timer* timer = Find(handle);
    return timer ? timer->elapsed : 0;
}

void LocalTimers::Stop(uint8_t handle)
{
    if (Timer* timer = Find(handle)) {
        timer->isStopped = true;
        timer->elapsed = 0;
    }
}

void LocalTimers::StopAll()
{
    for (const auto& timer : timers) {
        timer->isStopped = true;
        timer->elapsed = 0;
    }
}

void LocalTimers::Clear()
{
    for (const auto& timer : timers)
        timer->removed = true;
    timers.clear();
}

void LocalTimers::Tick(float deltaTime)
{
    // The copied pointers keep an entry alive even when its own callback unregisters it.
    ticking = timers;
    for (const auto& timer : ticking)
        if (!timer->removed && !timer->isStopped)
            timer->Evaluate(deltaTime);
    ticking.clear();
}

void LocalTimers::Timer::Evaluate(float deltaTime)
{
    // Callbacks are copied, since they may replace themselves.
    const auto run = [this](auto callback, auto... seconds) {
        try {
            if (callback)
                callback(seconds...);
        } catch (...) {
            // A failing callback is logged here and does not keep the other countdowns from
            // ticking.
            Engine::Log::Failure("countdown " + std::to_string(handle), std::current_exception());
        }
    };
    elapsed += deltaTime;
    // With a delay of 1 and ticks of 0.4 the callback hears about 0.6 and 0.2; the third tick
    // finishes without an update, and the excess 0.2 is dropped. A delay of 0 finishes at the
    // first tick.
    if (elapsed < delay) {
        run(OnTimerUpdated, RemainingTime());
        return;
    }
    // Set before the callback, so that it reads a remaining time of 0 and not 1 - 1.2 = -0.2.
    elapsed = 0;
    run(OnFinished);
    isStopped = true; // also when the callback started it anew
}

LocalTimers::Timer* LocalTimers::Find(uint8_t handle) const
{
    for (const auto& timer : timers)
        if (timer->handle == handle)
            return timer.get();
    return nullptr;
}

} // namespace Tovak
