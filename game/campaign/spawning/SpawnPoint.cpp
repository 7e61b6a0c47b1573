/*
 * Makes spawn points available to content, which sets the kind of thing each is for.
 */
#include "game/campaign/spawning/SpawnPoint.h"

#include "engine/content/Fields.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<SpawnPoint> registration("SpawnPoint");
}

void SpawnPoint::Describe(Engine::Fields& f)
{
    f("SpawnPointType", SpawnPointType);
}

} // namespace Tovak
