#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

namespace Tovak {

// A table of countdowns by handle. Its callbacks may change it while it ticks: what they add waits
// for the next tick, what they remove is done with.
class LocalTimers
{
public:
    using Finished = std::function<void()>;
    using Updated = std::function<void(float)>;

    void Register(uint8_t handle, float delay, Finished OnFinished, Updated OnTimerUpdated);
    void Unregister(uint8_t handle);
    bool UpdateCallbacks(uint8_t handle, Finished OnFinished, Updated OnTimerUpdated);
    float RemainingTime(uint8_t handle) const;
    float ElapsedTime(uint8_t handle) const;
    bool Exists(uint8_t handle) const { return Find(handle) != nullptr; }
    void Stop(uint8_t handle);
    void StopAll();
    void Clear();

    void Tick(float deltaTime);

private:
    struct Timer
    {
        uint8_t handle;
        bool removed = false;
        bool isStopped = true;
        float elapsed = 0, delay = 0;
        Finished OnFinished;
        Updated OnTimerUpdated;
        float RemainingTime() const { return elapsed <= 0 ? 0 : delay - elapsed; }
        void Evaluate(float deltaTime);
    };
    Timer* Find(uint8_t handle) const;

    std::vector<std::shared_ptr<Timer>> timers;  // in the order of their first registration
    std::vector<std::shared_ptr<Timer>> ticking; // a copy, so that callbacks may change the table
};

} // namespace Tovak
