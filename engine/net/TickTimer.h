#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

namespace Engine {

inline constexpr int TicksPerSecond = 60;
inline constexpr float SecondsPerTick = 1.0f / TicksPerSecond;

// The nearest whole number of ticks; halves go to the even one.
inline int32_t TicksIn(float seconds)
{
    const float ticks = seconds * TicksPerSecond;
    return static_cast<int32_t>(std::clamp(std::nearbyint(ticks), -1e9f, 1e9f));
}

// The tick at which something ends; a default one is none, neither running nor expired. Keep it in a
// Networked property, and ask it with the asking behaviour's own Tick():
//   fuse = TickTimer::In(2.5f, Tick());
//   if (fuse.Get().HasExpired(Tick()))
class TickTimer
{
public:
    TickTimer() = default;
    static TickTimer In(float seconds, int32_t now)
    {
        TickTimer timer;
        timer.end_ = std::max(1, now + TicksIn(seconds));
        return timer;
    }

    bool IsNone() const { return end_ == 0; }
    bool HasExpired(int32_t now) const { return end_ && now >= end_; }
    bool IsRunning(int32_t now) const { return end_ && now < end_; }
    bool HasExpiredOrIsNone(int32_t now) const { return now >= end_; }
    float RemainingSeconds(int32_t now) const // 0 for one that doesn't run
    {
        return IsRunning(now) ? static_cast<float>(end_ - now) * SecondsPerTick : 0.0f;
    }
    int32_t End() const { return end_; }
    bool operator==(const TickTimer&) const = default;

private:
    int32_t end_ = 0;
};

} // namespace Engine
