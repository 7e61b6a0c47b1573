#pragma once

#include "engine/math/Math.h"
#include "engine/visual/Seen.h"

#include <vector>

namespace Engine {

// A band through points.
class Line : public Seen<Line>
{
public:
    std::vector<Vec3> points;
    bool worldSpace = false; // otherwise the points move with the object
    bool closed = false;
    bool flat = true; // lies on the ground; otherwise it turns to the camera
    float width = 0.1f;
    Color color{1, 1, 1, 1}, endColor{1, 1, 1, 1};
    float dash = 0; // metres of each arrowhead that runs along it, and of each gap; 0 is unbroken

    void Describe(Fields& fields) override;
};

} // namespace Engine
