/*
 * Registers the component and describes its Index; tracking and ground search come from its bases.
 */
#include "game/campaign/markers/WanderPoint.h"

#include "engine/content/Fields.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<WanderPoint> registration("WanderPoint");
}

void WanderPoint::Describe(Engine::Fields& f)
{
    f("Index", Index);
}

} // namespace Tovak
