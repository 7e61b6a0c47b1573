/*
 * Makes the component known by name; tracking comes from its base.
 */
#include "game/campaign/markers/CameraStartPoint.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<CameraStartPoint> registration("CameraStartPoint");
}

} // namespace Tovak
