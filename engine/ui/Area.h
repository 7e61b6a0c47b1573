#pragma once

#include "engine/math/Math.h"

namespace Engine {

// An upright rectangle, y up.
struct Area
{
    Vec2 min{0}, max{0};

    Vec2 Size() const { return max - min; }
    Vec2 Center() const { return (min + max) * 0.5f; }
    bool IsEmpty() const { return max.x <= min.x || max.y <= min.y; }
    bool Contains(Vec2 p) const { return p.x >= min.x && p.x < max.x && p.y >= min.y && p.y < max.y; }
    Area Within(const Area& other) const { return {glm::max(min, other.min), glm::min(max, other.max)}; }
    bool operator==(const Area&) const = default;
};

} // namespace Engine
