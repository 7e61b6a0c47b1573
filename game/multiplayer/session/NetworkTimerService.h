#pragma once

#include "engine/net/NetworkedTable.h"
#include "game/core/time/ITimerService.h"

#include <map>

namespace Tovak {

// The match's own countdowns, alike on every peer. While the match lasts it is the ITimerService everywhere.
// Only the server's calls start a timer; those of others bind callbacks. A peer that missed the tick at which
// one ended hears of it as soon as it sees that it has.
class NetworkTimerService : public Engine::NetworkBehaviour, public ITimerService
{
public:
    Engine::NetworkedTable<uint8_t, Engine::TickTimer, 17> Timers{this, "Timers"}; // none: it is over
    Engine::NetworkedTable<uint8_t, int32_t, 17> LastEnds{this, "LastEnds"};       // the ticks of it

    void OnSpawned() override;
    void OnTick() override;

    void RegisterTimer(uint8_t handle, float delay, std::function<void()> OnFinished,
                       std::function<void(float)> OnTimerUpdate) override;
    TimerServiceType Type() const override { return TimerServiceType::NETWORK; }
    void UnregisterTimer(uint8_t handle) override; // its callbacks stay
    // Adds them to those that the handle has, whether or not its timer exists yet; always true. The same
    // lambda counts once, however often it is given.
    bool UpdateTimerCallbacks(uint8_t handle, std::function<void()> OnFinished,
                              std::function<void(float)> OnTimerUpdate) override;
    float GetTimerRemainingTime(uint8_t handle) const override; // -1 before the spawn
    float GetTimerElapsedTimer(uint8_t handle) const override;  // not implemented: raises
    bool TimerExists(uint8_t handle) const override;            // also one that is over
    void Stop() { isActive = false; }
    void Dispose() override { callbacks.clear(); }

private:
    struct Callbacks
    {
        std::vector<std::function<void()>> OnFinished;
        std::vector<std::function<void(float)>> OnTimerUpdated;
        int32_t lastEnd = 0; // that was told here
    };
    std::map<uint8_t, Callbacks> callbacks;
    bool isActive = false;
};

} // namespace Tovak
