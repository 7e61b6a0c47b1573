/*
 * Registers the component and describes its three places; both landing points must be set, as
 * their getters dereference them.
 */
#include "game/campaign/markers/CannonPoint.h"

#include "engine/content/Fields.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<CannonPoint> registration("CannonPoint");
}

void CannonPoint::Describe(Engine::Fields& f)
{
    f("startPoint", startPoint)("dizLandingPoint", dizLandingPoint)("dazuLandingPoint", dazuLandingPoint);
}

} // namespace Tovak
