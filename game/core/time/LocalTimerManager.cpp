/*
 * Runs a unit's countdowns as a component: each OnUpdate moves the LocalTimers table on by the
 * frame's time, and the callbacks run inside that call. The other methods turn the TimerHandle
 * into its number and pass the call to the table. A countdown therefore stands still while the
 * component gets no updates.
 */
#include "game/core/time/LocalTimerManager.h"

#include "engine/scene/World.h"

namespace Tovak {

namespace {

const Engine::RegisterComponent<LocalTimerManager> registration("LocalTimerManager");

// No value is lost, since uint8_t is the enumeration's underlying type.
uint8_t Number(TimerHandle handle)
{
    return static_cast<uint8_t>(handle);
}

} // namespace

void LocalTimerManager::OnUpdate()
{
    timers.Tick(GetWorld().GetTime().Delta());
}

void LocalTimerManager::RegisterTimer(TimerHandle handle, float delay, std::function<void()> OnFinished,
                                      std::function<void(float)> OnTimerUpdate)
{
    timers.Register(Number(handle), delay, std::move(OnFinished), std::move(OnTimerUpdate));
}
void LocalTimerManager::UnregisterTimer(TimerHandle handle)
{
    timers.Unregister(Number(handle));
}
bool LocalTimerManager::UpdateTimerCallbacks(TimerHandle handle, std::function<void()> OnFinished,
                                             std::function<void(float)> OnTimerUpdate)
{
    return timers.UpdateCallbacks(Number(handle), std::move(OnFinished), std::move(OnTimerUpdate));
}
float LocalTimerManager::GetTimerRemainingTime(TimerHandle handle) const
{
    return timers.RemainingTime(Number(handle));
}
float LocalTimerManager::GetTimerElapsedTimer(TimerHandle handle) const
{
    return timers.ElapsedTime(Number(handle));
}
bool LocalTimerManager::TimerExists(TimerHandle handle) const
{
    return timers.Exists(Number(handle));
}
bool LocalTimerManager::TimerExpired(TimerHandle handle) const
{
    // Also true for a countdown that is finished, stopped or not yet ticked, as RemainingTime
    // gives 0 for these.
    return timers.RemainingTime(Number(handle)) <= 0;
}
void LocalTimerManager::StopTimer(TimerHandle handle)
{
    timers.Stop(Number(handle));
}
void LocalTimerManager::StopAllTimers()
{
    timers.StopAll();
}

} // namespace Tovak
