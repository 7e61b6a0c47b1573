#pragma once

#include "engine/math/Math.h"
#include "engine/visual/Seen.h"

#include <vector>

namespace Engine {

// The band that a moving object leaves behind it for a moment.
class Trail : public Seen<Trail>
{
public:
    float seconds = 0.25f;
    float width = 0.2f; // at the object; it ends in a point
    Color color{1, 1, 1, 0.8f}, endColor{1, 1, 1, 0};
    bool emitting = true;

    struct Point
    {
        Vec3 position;
        double time;
    };
    const std::vector<Point>& Points() const { return points_; } // oldest first
    void Clear() { points_.clear(); }

    void OnLateUpdate() override;
    void OnDisabled() override;
    void Describe(Fields& fields) override;

private:
    std::vector<Point> points_;
};

} // namespace Engine
