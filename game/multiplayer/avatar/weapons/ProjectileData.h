#pragma once

#include "engine/net/Pose.h"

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
    // Which way and how fast: in two words, of which the speed hardly ever changes.
    struct Velocity
    {
        Engine::PackedDirection direction;
        Engine::Thousandths speed; // metres per second
        operator Engine::Vec3() const { return Engine::Vec3(direction) * static_cast<float>(speed); }
    };

    uint32_t _state = 0;
    int32_t FireTick = 0;
    Engine::Millimetres FirePosition;
    Velocity FireVelocity;

    bool IsActive() const { return _state & Active; }
    bool IsFinished() const { return _state & Finished; }
    bool IsImpact() const { return _state & Impact; }
    bool IsOver() const { return _state & (Finished | Impact); }
};

// The two received moments between which a proxy shows a shot.
struct ProjectileInterpolationData
{
    ProjectileData From, To;
    float Alpha = 0;
};

} // namespace Tovak
