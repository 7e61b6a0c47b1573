/*
 * Registers WaterSurface as a component and hands its settings, open sides included, to Fields by
 * name.
 */
#include "engine/visual/WaterSurface.h"

#include "engine/content/Fields.h"

namespace Engine {

const RegisterComponent<WaterSurface> registration("WaterSurface");

void WaterSurface::Describe(Fields& f)
{
    f("size", size)("round", round)("openSides", openSides)("color", color)("waves", waves);
}

} // namespace Engine
