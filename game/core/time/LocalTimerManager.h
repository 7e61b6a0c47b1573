/*
 * Gives a unit its own table of countdowns, moved on by the component's frame updates. A handle
 * needs to be unique only within the unit, as no other manager shares the table. Callbacks run
 * during OnUpdate, not from RegisterTimer.
 */
#pragma once

#include "engine/scene/Component.h"
#include "game/core/IResetable.h"
#include "game/core/time/ITimersManager.h"
#include "game/core/time/LocalTimers.h"

namespace Tovak {

// The countdowns of a unit in the campaign: cooldowns, effects, moments of its attacks.
class LocalTimerManager : public Engine::Component, public ITimersManager, public IResetable
{
public:
    void OnUpdate() override;
    // Leaves the countdowns as they are; StopAllTimers is the call that halts them.
    void _Reset() override {}

    void RegisterTimer(TimerHandle handle, float delay, std::function<void()> OnFinished,
                       std::function<void(float)> OnTimerUpdate) override;
    void UnregisterTimer(TimerHandle handle) override;
    bool UpdateTimerCallbacks(TimerHandle handle, std::function<void()> OnFinished,
                              std::function<void(float)> OnTimerUpdate) override;
    float GetTimerRemainingTime(TimerHandle handle) const override;
    float GetTimerElapsedTimer(TimerHandle handle) const override;
    bool TimerExists(TimerHandle handle) const override;
    bool TimerExpired(TimerHandle handle) const override;
    void StopTimer(TimerHandle handle) override;
    void StopAllTimers() override;

private:
    LocalTimers timers;
};

} // namespace Tovak
