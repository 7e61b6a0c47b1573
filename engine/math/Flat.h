#pragma once

#include "engine/math/Math.h"

namespace Engine {

// Along the ground, without the height.
inline Vec3 Flat(Vec3 way)
{
    return {way.x, 0, way.z};
}
inline float FlatDistance(Vec3 a, Vec3 b)
{
    return Distance(Flat(a), Flat(b));
}

} // namespace Engine
