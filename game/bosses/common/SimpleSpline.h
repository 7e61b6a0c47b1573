#pragma once

#include "engine/math/Math.h"

namespace Tovak {

// A curve from a0 to a2 that bends towards a1. 0 is its start and 1 its end; it goes on beyond both.
struct SimpleSpline
{
    Engine::Vec3 a0{0}, a1{0}, a2{0};

    Engine::Vec3 Evaluate(float t) const
    {
        return a0 + (2.0f * a1 - 2.0f * a0) * t + (a2 - 2.0f * a1 + a0) * (t * t);
    }
    Engine::Vec3 EvaluateTangent(float t) const
    {
        return 2.0f * t * (a2 - 2.0f * a1 + a0) + (2.0f * a1 - 2.0f * a0);
    }
};

} // namespace Tovak
