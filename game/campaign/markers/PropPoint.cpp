/*
 * Finds the place on walkable ground for a prop point: one class keeps its first find, the other
 * searches anew at each call.
 */
#include "game/campaign/markers/PropPoint.h"

#include "game/campaign/maps/WalkableGround.h"

namespace Tovak {

Engine::Vec3 PropPoint::GetNavPosition()
{
    if (!navPosition)
        navPosition = WalkableGround::Nearest(GetWorldPosition());
    return navPosition.value_or(GetWorldPosition());
}

Engine::Vec3 MovingPropPoint::GetNavPosition()
{
    return WalkableGround::Nearest(GetWorldPosition()).value_or(GetWorldPosition());
}

} // namespace Tovak
