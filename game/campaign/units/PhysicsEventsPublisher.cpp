#include "game/campaign/units/PhysicsEventsPublisher.h"

namespace Tovak {

namespace {

const Engine::RegisterComponent<PhysicsEventsPublisher> registration("PhysicsEventsPublisher");

} // namespace

} // namespace Tovak
