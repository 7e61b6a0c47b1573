#pragma once

#include "engine/math/Math.h"
#include "engine/visual/Seen.h"

namespace Engine {

// A level piece of water around its object.
class WaterSurface : public Seen<WaterSurface>
{
public:
    Vec2 size{10}; // metres along x and z
    bool round = false;
    bool openSides = false; // goes on to the left and right: no foam there
    Color color{0.16f, 0.62f, 0.78f, 0.82f};
    float waves = 1;

    void Describe(Fields& fields) override;
};

} // namespace Engine
