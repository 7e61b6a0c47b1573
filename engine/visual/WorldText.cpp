/*
 * Registers WorldText as a component and hands its text and look to Fields by name.
 */
#include "engine/visual/WorldText.h"

#include "engine/content/Fields.h"

namespace Engine {

const RegisterComponent<WorldText> registration("WorldText");

void WorldText::Describe(Fields& f)
{
    f("text", text)("color", color)("size", size)("outlined", outlined);
}

} // namespace Engine
