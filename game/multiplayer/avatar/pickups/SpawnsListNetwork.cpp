#include "game/campaign/spawning/SpawnsList.h"
#include "game/multiplayer/avatar/pickups/NetworkBaseSpawnable.h"

namespace Tovak {

namespace {

// What a match's spawner may choose from.
class SpawnsListNetwork : public SpawnsListOf<NetworkBaseSpawnable>
{
};

const Engine::RegisterAsset<SpawnsListNetwork> registration("SpawnsListNetwork");

} // namespace

} // namespace Tovak
