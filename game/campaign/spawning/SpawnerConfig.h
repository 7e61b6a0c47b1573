#pragma once

#include "engine/content/Asset.h"
#include "game/campaign/spawning/SpawnsList.h"

namespace Tovak {

// What one spawner of a map does there. Spawners are told apart by their numbers.
class SpawnerConfig : public Engine::Asset
{
public:
    static constexpr int Enemies = 0; // spawns no more than a sub-map's quota
    static constexpr int Bullets = 2; // spawns only what the hero's weapons take

    int targetSpawerID = Enemies;
    bool spawnAtStartPlay = false;
    int spawnCountAtStartPlay = 0;
    float spawnPointRadius = 0;
    float spawnChancePerSecond = 0;       // percent
    int mostEnemiesAtOnce = 0;            // the next one waits until one has fallen; 0: any number
    int enemyRemainingStopThresshold = 0; // no more of them once so few kills are missing; 0: never
    std::shared_ptr<SpawnsListBase> spawnablesList;

    SpawnsListBase::Spawnables GetSpawnables() const { return spawnablesList->GetSpawnables(); }
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
