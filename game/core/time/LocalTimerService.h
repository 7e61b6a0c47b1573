/*
 * Serves countdowns to the whole game by numeric handle, all in one LocalTimers table. The object
 * ticks itself through a routine from its construction on, so its owner has no update to call.
 * Users share the handles: registering one that is in use replaces the countdown already there.
 */
#pragma once

#include "engine/scene/Ref.h"
#include "engine/scene/Routine.h"
#include "game/core/time/ITimerService.h"
#include "game/core/time/LocalTimers.h"

namespace Tovak {

// Declared only, as the class holds no more than a reference to it.
class CoroutinesHandler;

// The game-wide countdowns of a single player's game. Ticks until it is disposed.
class LocalTimerService : public ITimerService
{
public:
    LocalTimerService();
    ~LocalTimerService() override;
    void Dispose() override;

    void RegisterTimer(uint8_t handle, float delay, std::function<void()> OnFinished,
                       std::function<void(float)> OnTimerUpdate) override;
    TimerServiceType Type() const override { return TimerServiceType::LOCAL; }
    void UnregisterTimer(uint8_t handle) override { timers.Unregister(handle); }
    bool UpdateTimerCallbacks(uint8_t handle, std::function<void()> OnFinished,
                              std::function<void(float)> OnTimerUpdate) override;
    float GetTimerRemainingTime(uint8_t handle) const override { return timers.RemainingTime(handle); }
    float GetTimerElapsedTimer(uint8_t handle) const override { return timers.ElapsedTime(handle); }
    bool TimerExists(uint8_t handle) const override { return timers.Exists(handle); }

private:
    Engine::Routine Tick();

    LocalTimers timers;
    // Runs Tick, which works on this object, so it must be disposed before the service is gone.
    Engine::Ref<CoroutinesHandler> routinesHandler;
};

} // namespace Tovak
