#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Ref.h"
#include "engine/scene/Routine.h"

namespace Engine {
class SceneObject;
}

namespace Tovak {

class Cannon;

// Carries a unit that the cannon has shot to its landing point. The way leads along the world's x axis.
Engine::Routine FlyFromCannon(Engine::Ref<Engine::SceneObject> unit, Engine::Ref<Cannon> cannon,
                              Engine::Vec3 landingPoint);

} // namespace Tovak
