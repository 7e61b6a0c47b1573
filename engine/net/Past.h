#pragma once

#include "engine/net/PlayerRef.h"
#include "engine/physics/Physics.h"

#include <vector>

namespace Engine {

class Hitbox;
class NetworkObject;
class Runner;
class SceneObject;

// A hitbox, or a solid that stood in the way.
struct PastHit
{
    SceneObject* object = nullptr; // none: nothing was hit
    Hitbox* hitbox = nullptr;      // none for a solid
    NetworkObject* root = nullptr; // whose hitbox it is
    Collider* collider = nullptr;  // none for a hitbox
    Layer layer = Layer::Default;
    Vec3 point{0}, normal{0};
    float distance = 0;
    explicit operator bool() const { return object != nullptr; }
};

// Questions to a match as one player saw it when he gave the input of this tick: what he aimed at is hit,
// though it has moved on meanwhile. His own hitboxes are never found. Solids answer as they stand now;
// those of objects with hitboxes are left out. Nobody is asked about what is over for 0.4 s, so that a slow
// line doesn't shoot round corners. Nobody as the player: as it is now.
namespace Past {

inline constexpr int32_t LongestAgo = 24; // ticks

// A ray that starts in a hitbox hits it at once, or a figure that walks towards a shot could pass it.
PastHit Raycast(const Runner& runner, PlayerRef player, Vec3 origin, Vec3 direction, float length,
                LayerMask mask = DefaultLayers);
// Both fill the caller's list, which is cleared first, and return whether there is any: the first one nearest
// first, the second one hitboxes first, with their distances from the center.
bool RaycastAll(const Runner& runner, PlayerRef player, Vec3 origin, Vec3 direction, float length,
                std::vector<PastHit>& hits, LayerMask mask = DefaultLayers);
bool OverlapSphere(const Runner& runner, PlayerRef player, Vec3 center, float radius,
                   std::vector<PastHit>& hits, LayerMask mask = DefaultLayers);
// The same without solids, for who looks for players alone.
bool OverlapHitboxes(const Runner& runner, PlayerRef player, Vec3 center, float radius,
                     std::vector<PastHit>& hits, LayerMask mask = DefaultLayers);

// Where the player saw this object. How far it is from him and which way is asked of here, or what he hits
// by one answer he misses by the other. What has no hitbox that he could hit is where it stands.
Vec3 PlaceOf(const Runner& runner, PlayerRef player, const SceneObject& object);

} // namespace Past

} // namespace Engine
