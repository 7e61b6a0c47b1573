#pragma once

#include "engine/net/SimulationBehaviour.h"
#include "game/campaign/spawning/SpawnPoint.h"
#include "game/campaign/spawning/SpawnsList.h"
#include "game/core/IResetable.h"
#include "game/multiplayer/session/INetworkRunnerDependant.h"

namespace Tovak {

class SpawnerConfig;

// Scatters the pick-ups of one kind over the arena while a round is played; only on the server.
class NetworkSpawner : public Engine::SimulationBehaviour, public INetworkRunnerDependant, public IResetable
{
public:
    void Setup(SpawnPointType type) { Type = type; }
    void Init(const std::shared_ptr<SpawnerConfig>& config, Engine::Ref<Engine::Runner> newRunner);
    void Activate(bool active); // once off, nothing lies about any more
    void SetNetworkRunner(Engine::Runner& newRunner) override { runner = newRunner; }
    void _Reset() override;

    void OnTick() override;

private:
    void Spawn();

    SpawnPointType Type = SpawnPointType::ANY;
    bool spawnAtStartPlay = false;
    int spawnCountAtStartPlay = 0;
    float spawnPointRadius = 0;
    float spawnChancePerSecond = 0; // percent; drawn twice a second
    SpawnsListBase::Spawnables spawnables;
    std::vector<Engine::Ref<Engine::SceneObject>> spawnPointsTranforms;
    bool isActive = false, isInited = false;
    int ticksPerSpawn = 0;
    Engine::Ref<Engine::Runner> runner;
};

} // namespace Tovak
