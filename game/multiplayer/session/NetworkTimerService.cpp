/*
 * Runs the countdowns of a match from two networked tables: Timers holds the timers, LastEnds the
 * tick at which each handle last ran out. The server starts timers and records their ends. In
 * OnTick each peer compares LastEnds with what it has already told its callbacks, and calls them
 * where the two differ. The callbacks themselves are local to a peer.
 */
#include "game/multiplayer/session/NetworkTimerService.h"

#include "engine/scene/SceneObject.h"
#include "game/core/ServiceProvider.h"
#include "game/multiplayer/session/MultiplayerManager.h"

#include <stdexcept>

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<NetworkTimerService> registration("NetworkTimerService");

// Whoever binds his callback with each round is known by the lambda's type, and still called once.
template <class Function> void Merge(std::vector<Function>& known, Function added)
{
    if (!added)
        return;
    // target_type is the type of the stored lambda, so binding again from the same place in the
    // code replaces the old callback together with its captures.
    std::erase_if(known, [&](const Function& old) { return old.target_type() == added.target_type(); });
    known.push_back(std::move(added));
}

} // namespace

void NetworkTimerService::OnSpawned()
{
    Object().Persist();
    isActive = true;
    // Takes earlier ends as already told; otherwise the first OnTick would call OnFinished for
    // countdowns that ran out before.
    for (const auto& [handle, end] : LastEnds.Entries()) // before this peer came
        callbacks[handle].lastEnd = end;
    ServiceProvider::AddOrReplaceService<ITimerService>(this);
    if (auto* manager = MultiplayerManager::Instance())
        manager->SetNetworkTimerService(*this);
}

void NetworkTimerService::RegisterTimer(uint8_t handle, float delay, std::function<void()> OnFinished,
                                        std::function<void(float)> OnTimerUpdate)
{
    if (!IsSpawned())
        return;
    if (HasStateAuthority())
        Timers.Set(handle, TickTimer::In(delay, Tick()));
    UpdateTimerCallbacks(handle, std::move(OnFinished), std::move(OnTimerUpdate));
}

bool NetworkTimerService::UpdateTimerCallbacks(uint8_t handle, std::function<void()> OnFinished,
                                               std::function<void(float)> OnTimerUpdate)
{
    Merge(callbacks[handle].OnFinished, std::move(OnFinished));
    Merge(callbacks[handle].OnTimerUpdated, std::move(OnTimerUpdate));
    return true;
}

void NetworkTimerService::UnregisterTimer(uint8_t handle)
{
    // LastEnds is left alone, so dropping a timer does not call its OnFinished.
    if (IsSpawned())
        Timers.Remove(handle);
}

float NetworkTimerService::GetTimerRemainingTime(uint8_t handle) const
{
    if (!IsSpawned())
        return -1;
    return Timers.Find(handle).value_or(TickTimer()).RemainingSeconds(Tick());
}

float NetworkTimerService::GetTimerElapsedTimer(uint8_t) const
{
    throw std::logic_error("NetworkTimerService::GetTimerElapsedTimer is not implemented");
}

bool NetworkTimerService::TimerExists(uint8_t handle) const
{
    return IsSpawned() && Timers.Contains(handle);
}

// All updates come before the first end; a callback may start its own timer again.
void NetworkTimerService::OnTick()
{
    if (!isActive)
        return;
    for (const auto& [handle, timer] : Timers.Entries())
        if (timer.IsRunning(Tick()))
            for (const auto& update : std::vector(callbacks[handle].OnTimerUpdated))
                update(timer.RemainingSeconds(Tick()));
        else if (HasStateAuthority() && !timer.IsNone())
            LastEnds.Set(handle, Tick());
    // An end is told when its tick is new here: with lastEnd at 0, an end at 300 calls OnFinished
    // once, the next tick finds 300 again and stays silent, and a later end at 600 calls it anew.
    for (const auto& [handle, end] : LastEnds.Entries())
        if (std::exchange(callbacks[handle].lastEnd, end) != end) {
            // Cleared before the callbacks run, as doing it afterwards would wipe out a timer that
            // one of them has just started.
            if (HasStateAuthority())
                Timers.Set(handle, TickTimer());
            // Loops over a copy, because a callback that binds again changes the vector itself.
            for (const auto& finished : std::vector(callbacks[handle].OnFinished))
                finished();
        }
}

} // namespace Tovak
