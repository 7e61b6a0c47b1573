#pragma once

#include "engine/net/Past.h"

// Whom a shot meets, as its owner saw the world when he acted. His own objects are never found.
namespace Tovak::ProjectileUtility {

using Hits = std::vector<Engine::PastHit>;

// The nearest hit.
bool ProjectileCast(const Engine::Runner& runner, Engine::PlayerRef owner, Engine::Vec3 firePosition,
                    Engine::Vec3 direction, float distance, Engine::LayerMask hitMask, Engine::PastHit& hit);

// All of them, nearest first and one for each networked object, except `ownerObject`. With a distance to a
// target, scenery that stands free between the two doesn't count.
bool ProjectileCastAll(const Engine::Runner& runner, Engine::PlayerRef owner,
                       const Engine::SceneObject* ownerObject, Engine::Vec3 firePosition,
                       Engine::Vec3 direction, float distanceToTarget, float raycastDistance,
                       Engine::LayerMask hitMask, Hits& validHits);
inline bool ProjectileCastAll(const Engine::Runner& runner, Engine::PlayerRef owner,
                              const Engine::SceneObject* ownerObject, Engine::Vec3 firePosition,
                              Engine::Vec3 direction, float distance, Engine::LayerMask hitMask,
                              Hits& validHits)
{
    return ProjectileCastAll(runner, owner, ownerObject, firePosition, direction, 0, distance, hitMask,
                             validHits);
}

size_t OverlapSphere(const Engine::Runner& runner, Engine::PlayerRef owner, Engine::Vec3 position,
                     float radius, Engine::LayerMask hitMask, Hits& hitsBuffer);

// The nearest hit of parallel rays: one in the middle, the others on a circle around it.
bool CircleCast(const Engine::Runner& runner, Engine::PlayerRef owner, Engine::Vec3 firePosition,
                Engine::Vec3 direction, float distance, float radius, int numberOfRays,
                Engine::LayerMask hitMask, Engine::PastHit& hit);

} // namespace Tovak::ProjectileUtility
