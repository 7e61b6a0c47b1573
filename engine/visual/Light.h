#pragma once

#include "engine/math/Math.h"
#include "engine/visual/Seen.h"

namespace Engine {

enum class LightKind
{
    Sun, // shines along its object's z axis, and throws shadows; the latest one enabled holds
    Point
};

class Light : public Seen<Light>
{
public:
    LightKind kind = LightKind::Sun;
    Color color{1.0f, 0.94f, 0.82f, 1};
    float intensity = 1;
    float range = 8; // metres, for points

    void Describe(Fields& fields) override;
};

} // namespace Engine
