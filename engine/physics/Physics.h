#pragma once

#include "engine/math/Math.h"
#include "engine/physics/Layer.h"

#include <span>

namespace Engine {

class Collider;

struct RayHit
{
    Collider* collider = nullptr; // none: nothing was hit
    Vec3 point{0}, normal{0};
    float distance = 0;
    explicit operator bool() const { return collider != nullptr; }
};

// Questions to the solid world as it stands now. Triggers are never found, nor does a cast find a
// collider that contains its start. Directions need not have length 1; a zero one hits nothing.
namespace Physics {

RayHit Raycast(Vec3 origin, Vec3 direction, float length, LayerMask mask = DefaultLayers);
RayHit Linecast(Vec3 from, Vec3 to, LayerMask mask = DefaultLayers);
// The nearest hits, nearest first, one for each collider. Returns how many were written.
size_t RaycastAll(Vec3 origin, Vec3 direction, float length, std::span<RayHit> hits,
                  LayerMask mask = DefaultLayers);
// In the order in which the colliders were made. Returns how many were written.
size_t OverlapSphere(Vec3 center, float radius, std::span<Collider*> found, LayerMask mask = DefaultLayers);

} // namespace Physics

} // namespace Engine
