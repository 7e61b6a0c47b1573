/*
 * Registers the GroundMarker component by name and lists its shape, colours, fill and seed for
 * Fields.
 */
#include "engine/visual/GroundMarker.h"

#include "engine/content/Fields.h"

namespace Engine {

const RegisterComponent<GroundMarker> registration("GroundMarker");

void GroundMarker::Describe(Fields& f)
{
    f("kind", kind)("size", size)("angle", angle)("color", color)("edge", edge);
    f("edgeWidth", edgeWidth)("fill", fill)("seed", seed);
}

} // namespace Engine
