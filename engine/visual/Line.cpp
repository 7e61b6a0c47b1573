/*
 * Registers the Line component and names its points, space, shape, colours and dash to Fields.
 */
#include "engine/visual/Line.h"

#include "engine/content/Fields.h"

namespace Engine {

const RegisterComponent<Line> registration("Line");

void Line::Describe(Fields& f)
{
    f("points", points)("worldSpace", worldSpace)("closed", closed)("flat", flat)("width", width);
    f("color", color)("endColor", endColor)("dash", dash);
}

} // namespace Engine
