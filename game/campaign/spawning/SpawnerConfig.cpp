/*
 * Reads a spawner's settings from content and checks those that could break it.
 */
#include "game/campaign/spawning/SpawnerConfig.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<SpawnerConfig> registration("SpawnerConfig");
}

void SpawnerConfig::Describe(Engine::Fields& f)
{
    f("targetSpawerID", targetSpawerID)("spawnAtStartPlay", spawnAtStartPlay);
    f("spawnCountAtStartPlay", spawnCountAtStartPlay)("spawnPointRadius", spawnPointRadius);
    f("spawnChancePerSecond", spawnChancePerSecond)("mostEnemiesAtOnce", mostEnemiesAtOnce);
    f("enemyRemainingStopThresshold", enemyRemainingStopThresshold)("spawnablesList", spawnablesList);
    // GetSpawnables follows this pointer without a test of its own.
    f.Check(spawnablesList != nullptr, "spawnablesList", "the name of a list of spawnables");
    // Both ends are allowed: 0 passes, and so does 100.
    f.Check(spawnChancePerSecond >= 0 && spawnChancePerSecond <= 100, "spawnChancePerSecond", "0 to 100");
}

} // namespace Tovak
