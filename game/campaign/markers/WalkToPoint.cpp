/*
 * Registers the component by name; its bases do the rest.
 */
#include "game/campaign/markers/WalkToPoint.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<WalkToPoint> registration("WalkToPoint");
}

} // namespace Tovak
