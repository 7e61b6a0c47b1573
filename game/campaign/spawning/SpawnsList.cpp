/*
 * Registers both kinds of list. The entries' headers are needed because their pointers are
 * converted to ISpawnableDataContainer here.
 */
#include "game/campaign/spawning/SpawnsList.h"

#include "game/campaign/spawning/BaseSpawnable.h"
#include "game/campaign/spawning/SimpleAddressablesSpawnable.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<SpawnsListSimple> simple("SpawnsListSimple");
const Engine::RegisterAsset<SpawnListAddressables> addressables("SpawnListAddressables");
} // namespace

} // namespace Tovak
