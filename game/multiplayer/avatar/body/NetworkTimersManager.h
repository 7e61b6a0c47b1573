#pragma once

#include "engine/net/NetworkedTable.h"
#include "game/core/time/ITimersManager.h"
#include "game/multiplayer/avatar/body/TickOrders.h"

#include <array>

namespace Tovak {

// The countdowns of one avatar. Clips, weapons and skills find it as they find a campaign
// unit's.
class NetworkTimersManager : public Engine::NetworkBehaviour, public ITimersManager
{
public:
    Engine::NetworkedTable<uint8_t, Engine::TickTimer, 53> Timers{this, "Timers"};

    void RegisterTimer(TimerHandle handle, float delay, std::function<void()> OnFinished,
                       std::function<void(float)> OnTimerUpdate) override;
    void UnregisterTimer(TimerHandle handle) override;
    bool UpdateTimerCallbacks(TimerHandle handle, std::function<void()> OnFinished,
                              std::function<void(float)> OnTimerUpdate) override;
    float GetTimerRemainingTime(TimerHandle handle) const override;
    float GetTimerElapsedTimer(TimerHandle handle) const override; // not implemented: raises
    bool TimerExists(TimerHandle handle) const override;
    bool TimerExpired(TimerHandle handle) const override;
    void StopTimer(TimerHandle handle) override;
    void StopAllTimers() override;

    int TickOrder() const override { return TickOrders::Timers; }
    void OnTick() override;

private:
    struct Callbacks
    {
        std::function<void()> OnFinished;
        std::function<void(float)> OnTimerUpdated;
    };
    std::array<Callbacks, 256> callbacks;
};

} // namespace Tovak
