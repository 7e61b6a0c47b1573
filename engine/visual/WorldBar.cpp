/*
 * Registers WorldBar as a component and hands its values, size, colours and segments to Fields by
 * name.
 */
#include "engine/visual/WorldBar.h"

#include "engine/content/Fields.h"

namespace Engine {

const RegisterComponent<WorldBar> registration("WorldBar");

void WorldBar::Describe(Fields& f)
{
    f("value", value)("maximum", maximum)("size", size)("color", color)("background", background);
    f("segments", segments);
}

} // namespace Engine
