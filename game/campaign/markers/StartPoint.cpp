/*
 * Gives the start positions of a map, dropped onto the ground where a ray finds some.
 */
#include "game/campaign/markers/StartPoint.h"

#include "engine/content/Fields.h"
#include "engine/physics/Physics.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<StartPoint> registration("StartPoint");
}

void StartPoint::Describe(Fields& f)
{
    f("points", points);
}

SceneObject& StartPoint::GetStartTransformRaw(int index) const
{
    return *points.at(static_cast<size_t>(index));
}

Vec3 StartPoint::GetStartPosition(int index) const
{
    if (index >= static_cast<int>(points.size()))
        return GetWorldPosition();
    const Vec3 point = GetStartTransformRaw(index).Position();
    // Starts 0.5 above, so a point slightly under the ground still hits, and reaches 1.5 below it;
    // without a hit the point itself serves.
    const RayHit ground = Physics::Raycast(point + Up * 0.5f, -Up, 2);
    return ground ? ground.point : point;
}

} // namespace Tovak
