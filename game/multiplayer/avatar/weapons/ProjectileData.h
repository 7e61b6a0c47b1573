#pragma once

#include "engine/net/Pose.h"

#include <algorithm>
#include <cmath>

namespace Tovak {

// One shot, as all peers know it. Where it is follows from the tick.
struct ProjectileData
{
    enum State : uint32_t
    {
        Active = 1,
        Finished = 2,
        Impact = 4 // and it met something
    };
    // To the centimetre: the place on the ground in one word, and the height, which is mostly the same.
    struct Place
    {
        int16_t x = 0, z = 0;
        int32_t y = 0;

        Place() = default;
        Place(Engine::Vec3 metres)
            : x(Short(metres.x)), z(Short(metres.z)), y(static_cast<int32_t>(std::lrint(metres.y * 100)))
        {
        }
        operator Engine::Vec3() const { return Engine::Vec3(x, y, z) / 100.0f; }

    private:
        static int16_t Short(float metres)
        {
            return static_cast<int16_t>(std::lrint(std::clamp(metres * 100, -32768.0f, 32767.0f)));
        }
    };
    // Which way and how fast: in two words, of which the speed hardly ever changes.
    struct Velocity
    {
        Engine::PackedDirection direction;
        Engine::Thousandths speed; // metres per second
        operator Engine::Vec3() const { return Engine::Vec3(direction) * static_cast<float>(speed); }
    };

    // In one word, since both are new for a new shot.
    uint32_t _state : 3 = 0;
    uint32_t FireTick : 29 = 0;
    Place FirePosition;
    Velocity FireVelocity;

    bool IsActive() const { return _state & Active; }
    bool IsFinished() const { return _state & Finished; }
    bool IsImpact() const { return _state & Impact; }
    bool IsOver() const { return _state & (Finished | Impact); }
    int32_t Age(int32_t tick) const { return tick - static_cast<int32_t>(FireTick); } // in ticks
};

// The two received moments between which a proxy shows a shot.
struct ProjectileInterpolationData
{
    ProjectileData From, To;
    float Alpha = 0;
};

} // namespace Tovak
