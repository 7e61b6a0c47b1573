#include "game/combat/aim/RocketTargetIndicator.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<RocketTargetIndicator> registration("RocketTargetIndicator");
}

} // namespace Tovak
