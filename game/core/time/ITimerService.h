#pragma once

#include "game/core/IService.h"

#include <cstdint>
#include <functional>

namespace Tovak {

enum class TimerServiceType
{
    LOCAL,
    NETWORK
};

// The game-wide countdowns, in game time. Their users choose the handles.
class ITimerService : public IService
{
public:
    // Starts the countdown, or starts it anew. `OnTimerUpdate` hears the seconds left each frame.
    virtual void RegisterTimer(uint8_t handle, float delay, std::function<void()> OnFinished,
                               std::function<void(float)> OnTimerUpdate = {}) = 0;
    virtual TimerServiceType Type() const = 0;
    virtual void UnregisterTimer(uint8_t handle) = 0;
    virtual bool UpdateTimerCallbacks(uint8_t handle, std::function<void()> OnFinished,
                                      std::function<void(float)> OnTimerUpdate) = 0;
    // Seconds; 0 for an unknown handle, and before the countdown's first frame.
    virtual float GetTimerRemainingTime(uint8_t handle) const = 0;
    virtual float GetTimerElapsedTimer(uint8_t handle) const = 0;
    virtual bool TimerExists(uint8_t handle) const = 0;
};

} // namespace Tovak
