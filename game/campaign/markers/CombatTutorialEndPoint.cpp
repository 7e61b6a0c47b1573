/*
 * Makes the component known by name; its base does the tracking.
 */
#include "game/campaign/markers/CombatTutorialEndPoint.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<CombatTutorialEndPoint> registration("CombatTutorialEndPoint");
}

} // namespace Tovak
