/*
 * Registers Water as a component and hands its four settings to Fields by name.
 */
#include "engine/visual/Water.h"

#include "engine/content/Fields.h"

namespace Engine {

const RegisterComponent<Water> registration("Water");

void Water::Describe(Fields& f)
{
    f("size", size)("round", round)("color", color)("waves", waves);
}

} // namespace Engine
