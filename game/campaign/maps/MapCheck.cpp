/*
 * Looks for levels that can't be won, in two separate passes. One compares a level's kill quotas
 * with what its enemy spawner can deliver, and returns the first fault it meets. The other walks
 * the built sub-maps in the given order and joins all their faults into one text, each ended by ";
 * ". Both answer with an empty text when nothing is found, so callers can test for that alone.
 */
#include "game/campaign/maps/MapCheck.h"

#include "engine/content/EnumNames.h"
#include "game/campaign/MapInfo.h"
#include "game/campaign/maps/LevelData.h"
#include "game/campaign/maps/MapRoot.h"
#include "game/campaign/maps/SubMapInfo.h"
#include "game/campaign/markers/Cannon.h"
#include "game/campaign/markers/CannonPoint.h"
#include "game/campaign/markers/FinishPoint.h"
#include "game/campaign/markers/StartPoint.h"
#include "game/campaign/spawning/BaseSpawner.h"
#include "game/campaign/spawning/BossSpawnPoint.h"
#include "game/campaign/spawning/SpawnerConfig.h"

namespace Tovak {

namespace {

// The last one for a spawner counts.
const SpawnerConfig* EnemiesOf(const MapInfo& map)
{
    const SpawnerConfig* enemies = nullptr;
    for (const auto& config : map.spawnConfigs)
        if (config->targetSpawerID == SpawnerConfig::Enemies)
            enemies = config.get();
    return enemies;
}

template <class Part> std::string Missing(const MapRoot& subMap, const char* name)
{
    // The empty text lets the caller append the result without a test.
    if (subMap.MapInnerRoot()->FindInChildren<Part>())
        return "";
    return "sub-map " + std::to_string(subMap.Index()) + " has no " + name + "; ";
}

bool HasEnemies(const MapRoot& subMap)
{
    for (const BaseSpawner* spawner : subMap.MapInnerRoot()->FindAllInChildren<BaseSpawner>())
        if (spawner->SpawnerID() == SpawnerConfig::Enemies)
            return true;
    return false;
}

} // namespace

std::string MapCheck::FaultOf(const LevelData& level)
{
    const SpawnerConfig* enemies = EnemiesOf(*level.mapInfo);
    if (!enemies || enemies->GetSpawnables().empty())
        return "no enemies come to " + level.mapInfo->Name();
    // Enemies placed at the start are certain, so a quota up to this number needs no later
    // spawning. With 10 at once, a quota of 8 passes outright, while 12 has to pass the two checks
    // further down.
    const int atOnce = enemies->spawnAtStartPlay ? enemies->spawnCountAtStartPlay : 0;
    for (const Difficulty difficulty : {Difficulty::NORMAL, Difficulty::HEROIC, Difficulty::BRUTAL}) {
        const std::string name(Engine::NameOf(difficulty));
        const int quota = level.MobCount(difficulty);
        if (quota <= 0)
            return "nobody has to fall at " + name;
        if (quota <= atOnce)
            continue;
        if (enemies->spawnChancePerSecond <= 0)
            return std::to_string(quota) + " enemies have to fall at " + name + ", but only " +
                   std::to_string(atOnce) + " come";
        // Later enemies are needed here, so a spawner that can stop early might leave the quota
        // out of reach.
        if (enemies->enemyRemainingStopThresshold > 0)
            return enemies->Name() + " may stop with fewer enemies than have to fall at " + name;
    }
    return "";
}

std::string MapCheck::FaultOf(const std::vector<MapRoot*>& subMaps)
{
    std::string faults;
    for (const MapRoot* subMap : subMaps) {
        faults += Missing<StartPoint>(*subMap, "StartPoint");
        // The last sub-map in the list is taken for the boss's, so the order of the list matters.
        // It needs no finish points, cannon or enemy spawner.
        if (subMap == subMaps.back()) {
            faults += Missing<BossSpawnPoint>(*subMap, "BossSpawnPoint");
            faults += Missing<SubMapInfo>(*subMap, "SubMapInfo");
            break;
        }
        faults += Missing<DazuFinishPoint>(*subMap, "DazuFinishPoint");
        faults += Missing<DizFinishPoint>(*subMap, "DizFinishPoint");
        faults += Missing<Cannon>(*subMap, "Cannon") + Missing<CannonPoint>(*subMap, "CannonPoint");
        if (!HasEnemies(*subMap))
            faults += "sub-map " + std::to_string(subMap->Index()) + " has no spawner of enemies; ";
    }
    return faults;
}

} // namespace Tovak
