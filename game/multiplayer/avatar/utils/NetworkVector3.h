#pragma once

#include "engine/math/Math.h"

namespace Tovak {

// Three floats as they are, for places and rotations that hardly ever change.
struct NetworkVector3
{
    float x = 0, y = 0, z = 0;

    NetworkVector3() = default;
    NetworkVector3(float x, float y, float z) : x(x), y(y), z(z) {}
    NetworkVector3(Engine::Vec3 vector) : x(vector.x), y(vector.y), z(vector.z) {}
    operator Engine::Vec3() const { return {x, y, z}; }
};

} // namespace Tovak
