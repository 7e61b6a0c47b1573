#pragma once

#include "engine/math/Math.h"
#include "engine/visual/Seen.h"

namespace Engine {

// The air of a place: sky, haze and the light that comes from everywhere. The latest one enabled holds.
class Environment : public Seen<Environment>
{
public:
    Color skyTop{0.22f, 0.52f, 0.93f, 1};
    Color skyHorizon{0.78f, 0.92f, 1.0f, 1};
    Color ambientSky{0.55f, 0.66f, 0.85f, 1}; // falls on what faces up
    Color ambientGround{0.42f, 0.38f, 0.34f, 1};
    float fogStart = 45, fogEnd = 140; // metres; the haze has the horizon's colour
    float clouds = 0.5f;
    float saturation = 1.08f;

    void Describe(Fields& fields) override;
};

} // namespace Engine
