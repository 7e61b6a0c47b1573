#pragma once

#include "engine/physics/Layer.h"
#include "game/combat/WeaponController.h"

namespace Tovak {

// Reports all that can be hit around an object, near or far alike, and once for each of its colliders.
// No more than 30 colliders are looked at.
void HitAllAround(Engine::SceneObject& center, float radius, Engine::LayerMask mask,
                  const WeaponController::OnHit& OnHit, bool deadOnesToo);

} // namespace Tovak
