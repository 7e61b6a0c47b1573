/*
 * Registers the Light component and passes its four settings to Fields by name.
 */
#include "engine/visual/Light.h"

#include "engine/content/Fields.h"

namespace Engine {

const RegisterComponent<Light> registration("Light");

void Light::Describe(Fields& f)
{
    f("kind", kind)("color", color)("intensity", intensity)("range", range);
}

} // namespace Engine
