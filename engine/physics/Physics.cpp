#include "engine/physics/Physics.h"

#include "engine/physics/PhysicsWorld.h"
#include "engine/scene/World.h"

namespace Engine::Physics {

namespace {

PhysicsWorld& Now()
{
    return World::Get().System<PhysicsWorld>();
}

} // namespace

RayHit Raycast(Vec3 origin, Vec3 direction, float length, LayerMask mask)
{
    return Now().Cast(Shape::Sphere(origin, 0), direction, length, mask);
}

RayHit Linecast(Vec3 from, Vec3 to, LayerMask mask)
{
    return Raycast(from, to - from, Distance(from, to), mask);
}

size_t RaycastAll(Vec3 origin, Vec3 direction, float length, std::span<RayHit> hits, LayerMask mask)
{
    return Now().CastAll(Shape::Sphere(origin, 0), direction, length, hits, mask);
}

size_t OverlapSphere(Vec3 center, float radius, std::span<Collider*> found, LayerMask mask)
{
    return Now().Overlap(Shape::Sphere(center, radius), found, mask);
}

} // namespace Engine::Physics
