/*
 * Finds a spot in the "Walkable" navigation area within 6 units of a point, or nothing if there is
 * none.
 */
#include "game/campaign/maps/WalkableGround.h"

namespace Tovak::WalkableGround {

Engine::AreaMask Mask()
{
    // The area's number becomes a single bit: number 3 would give 8.
    return Engine::AreaMask{1} << Engine::Navigation::AreaNumber("Walkable");
}

std::optional<Engine::Vec3> Nearest(Engine::Vec3 point)
{
    constexpr float Reach = 6;
    Engine::NavHit hit;
    if (!Engine::Navigation::Sample(point, Reach, hit, Mask()))
        return {};
    return hit.position;
}

} // namespace Tovak::WalkableGround
