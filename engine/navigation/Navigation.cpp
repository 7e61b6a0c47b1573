/*
 * Passes questions about walkable ground to the mesh of the current world's NavigationSystem,
 * which is looked up afresh for each call, so nothing is kept here between calls.
 */
#include "engine/navigation/Navigation.h"

#include "engine/navigation/NavigationSystem.h"
#include "engine/scene/World.h"

#include <stdexcept>
#include <string>

namespace Engine::Navigation {

namespace {

NavMesh& Mesh()
{
    return World::Get().System<NavigationSystem>().Mesh();
}

} // namespace

int AreaNumber(std::string_view name)
{
    if (name != "Walkable")
        throw std::invalid_argument("there is no ground named " + std::string(name));
    return 0;
}

bool Sample(Vec3 point, float distance, NavHit& hit, AreaMask areas)
{
    if (!Mesh().FindNearest(point, Vec3(distance), areas, hit.position))
        return false;
    hit.distance = Distance(point, hit.position);
    // The search reaches `distance` along each axis, so what it finds may be farther off: with 1,
    // a point off by (1, 1, 1) is 1.73 away and refused, though `hit` is already written.
    return hit.distance <= distance;
}

bool CalculatePath(Vec3 from, Vec3 to, AreaMask areas, NavPath& path)
{
    Vec3 start;
    const NavMesh::Polygon polygon = Mesh().FindNearest(from, {2, 4, 2}, areas, start);
    return Mesh().FindPath(polygon, start, to, areas, path);
}

bool Raycast(Vec3 from, Vec3 to, NavHit& hit, AreaMask areas)
{
    return Mesh().Raycast(from, to, areas, hit);
}

void RemoveAll()
{
    Mesh().RemoveAll();
}

} // namespace Engine::Navigation
