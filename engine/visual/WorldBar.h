/*
 * Holds what a bar in the world shows, and works out how full it is.
 */
#pragma once

#include "engine/math/Math.h"
#include "engine/visual/Seen.h"

namespace Engine {

// A bar over somebody's head.
class WorldBar : public Seen<WorldBar>
{
public:
    float value = 1, maximum = 1;
    Vec2 size{1.1f, 0.16f}; // metres
    Color color{0.36f, 0.86f, 0.3f, 1};
    Color background{0.08f, 0.09f, 0.14f, 0.75f};
    int segments = 1;

    // Stays within 0 and 1: 150 of 100 gives 1, and a maximum of 0 gives 0 without dividing.
    float Share() const { return maximum > 0 ? Clamp01(value / maximum) : 0; }
    void Describe(Fields& fields) override;
};

} // namespace Engine
