/*
 * Draws a random point around another, flattens the offset to the horizontal plane and takes the
 * nearest walkable ground.
 */
#include "game/campaign/spawning/SpawnPlace.h"

#include "engine/scene/World.h"
#include "game/campaign/maps/WalkableGround.h"

namespace Tovak {

std::optional<Engine::Vec3> DrawSpawnPlace(Engine::Vec3 around, float radius)
{
    const Engine::Vec3 offset = Engine::World::Get().GetRandom().InSphere() * radius;
    return WalkableGround::Nearest(around + Engine::Vec3(offset.x, 0, offset.z));
}

} // namespace Tovak
