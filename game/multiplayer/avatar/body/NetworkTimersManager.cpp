#include "game/multiplayer/avatar/body/NetworkTimersManager.h"

#include "engine/log/Log.h"
#include "engine/net/NetworkObject.h"
#include "engine/net/Runner.h"

#include <stdexcept>

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<NetworkTimersManager> registration("NetworkTimersManager");

uint8_t Key(TimerHandle handle)
{
    return static_cast<uint8_t>(handle);
}
} // namespace

void NetworkTimersManager::RegisterTimer(TimerHandle handle, float delay, std::function<void()> OnFinished,
                                         std::function<void(float)> OnTimerUpdate)
{
    if (!IsSpawned())
        return;
    Timers.Set(Key(handle), TickTimer::In(delay, Tick()));
    if (OnFinished || OnTimerUpdate)
        callbacks[Key(handle)] = {std::move(OnFinished), std::move(OnTimerUpdate)};
}

void NetworkTimersManager::UnregisterTimer(TimerHandle handle)
{
    if (IsSpawned() && GetNetworkObject().IsValid())
        Timers.Remove(Key(handle));
}

bool NetworkTimersManager::UpdateTimerCallbacks(TimerHandle handle, std::function<void()> OnFinished,
                                                std::function<void(float)> OnTimerUpdate)
{
    callbacks[Key(handle)] = {std::move(OnFinished), std::move(OnTimerUpdate)};
    return true;
}

float NetworkTimersManager::GetTimerRemainingTime(TimerHandle handle) const
{
    const auto timer = IsSpawned() ? Timers.Find(Key(handle)) : std::nullopt;
    return timer ? timer->RemainingSeconds(Tick()) : 0;
}

float NetworkTimersManager::GetTimerElapsedTimer(TimerHandle) const
{
    throw std::logic_error("a match's countdowns don't know when they began");
}

bool NetworkTimersManager::TimerExists(TimerHandle handle) const
{
    return IsSpawned() && Timers.Contains(Key(handle));
}

bool NetworkTimersManager::TimerExpired(TimerHandle handle) const
{
    const auto timer = IsSpawned() ? Timers.Find(Key(handle)) : std::nullopt;
    return !timer || timer->IsNone();
}

void NetworkTimersManager::StopTimer(TimerHandle handle)
{
    if (IsSpawned() && Timers.Contains(Key(handle)))
        Timers.Set(Key(handle), {});
}

void NetworkTimersManager::StopAllTimers()
{
    Log::Info("STOP ALL TIMERS");
    for (size_t i = 0; i < Timers.Size(); ++i)
        Timers.Set(Timers.KeyAt(i), {});
}

void NetworkTimersManager::OnTick()
{
    if (!GetNetworkObject().IsSimulated())
        return;
    const bool isForward = GetRunner().IsForward(); // who follows a countdown has heard it already
    std::array<uint8_t, 53> expired;
    size_t count = 0;
    for (size_t i = 0; i < Timers.Size(); ++i) {
        const TickTimer timer = Timers.ValueAt(i);
        const uint8_t key = Timers.KeyAt(i);
        if (timer.HasExpired(Tick()))
            expired[count++] = key;
        else if (isForward && !timer.IsNone() && callbacks[key].OnTimerUpdated)
            callbacks[key].OnTimerUpdated(timer.RemainingSeconds(Tick()));
    }
    for (size_t i = 0; i < count; ++i) {
        const auto timer = Timers.Find(expired[i]);
        if (!timer || !timer->HasExpired(Tick())) // one that ended just before has stopped it
            continue;
        Timers.Set(expired[i], {});
        if (const auto finished = callbacks[expired[i]].OnFinished) // it may replace itself
            finished();
    }
}

} // namespace Tovak
