#pragma once

#include "game/core/time/TimerHandle.h"

#include <functional>

namespace Tovak {

// The countdowns of one unit, in game time: a component beside those that use it.
class ITimersManager
{
public:
    virtual ~ITimersManager() = default;
    // Starts the countdown, or starts it anew. `OnTimerUpdate` hears the seconds left each frame.
    virtual void RegisterTimer(TimerHandle handle, float delay, std::function<void()> OnFinished,
                               std::function<void(float)> OnTimerUpdate = {}) = 0;
    virtual void UnregisterTimer(TimerHandle handle) = 0;
    virtual bool UpdateTimerCallbacks(TimerHandle handle, std::function<void()> OnFinished,
                                      std::function<void(float)> OnTimerUpdate) = 0;
    // Seconds; 0 for an unknown handle, and before the countdown's first frame.
    virtual float GetTimerRemainingTime(TimerHandle handle) const = 0;
    virtual float GetTimerElapsedTimer(TimerHandle handle) const = 0;
    virtual bool TimerExists(TimerHandle handle) const = 0;
    virtual bool TimerExpired(TimerHandle handle) const = 0; // true for an unknown handle
    virtual void StopTimer(TimerHandle handle) = 0;
    virtual void StopAllTimers() = 0;
};

} // namespace Tovak
