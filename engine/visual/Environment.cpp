/*
 * Registers the Environment component by name and hands its colours, fog distances, clouds and
 * saturation to Fields.
 */
#include "engine/visual/Environment.h"

#include "engine/content/Fields.h"

namespace Engine {

const RegisterComponent<Environment> registration("Environment");

void Environment::Describe(Fields& f)
{
    f("skyTop", skyTop)("skyHorizon", skyHorizon)("ambientSky", ambientSky)("ambientGround", ambientGround);
    f("fogStart", fogStart)("fogEnd", fogEnd)("clouds", clouds)("saturation", saturation);
}

} // namespace Engine
