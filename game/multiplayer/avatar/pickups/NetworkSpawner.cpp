#include "game/multiplayer/avatar/pickups/NetworkSpawner.h"

#include "engine/log/Log.h"
#include "engine/net/Runner.h"
#include "engine/scene/World.h"
#include "game/campaign/spawning/SpawnerConfig.h"

using namespace Engine;

namespace Tovak {

void NetworkSpawner::Init(const std::shared_ptr<SpawnerConfig>& config, Ref<Runner> newRunner)
{
    runner = std::move(newRunner);
    isInited = true;
    spawnAtStartPlay = config->spawnAtStartPlay;
    spawnCountAtStartPlay = config->spawnCountAtStartPlay;
    spawnPointRadius = config->spawnPointRadius;
    spawnChancePerSecond = config->spawnChancePerSecond;
    spawnables = config->GetSpawnables();
    for (const auto& spawnable : spawnables)
        spawnable->Clear();
    spawnPointsTranforms.clear();
    for (const SpawnPoint* point : Service<ITracker<SpawnPoint>>().GetAll())
        if (point->SpawnPointType == SpawnPointType::ANY || point->SpawnPointType == Type)
            spawnPointsTranforms.emplace_back(point->Object());
    if (!runner) {
        Log::Error("Tick per spawn can't be set");
        return;
    }
    ticksPerSpawn = 30;
    runner->AddBehaviour(*this);
}

void NetworkSpawner::Activate(bool active)
{
    isActive = active;
    if (!active) {
        for (const auto& spawnable : spawnables)
            spawnable->ClearActive();
        for (const auto& spawnable : spawnables)
            spawnable->Clear();
    } else if (spawnAtStartPlay && !spawnables.empty() && !spawnPointsTranforms.empty())
        for (int i = 0; i < spawnCountAtStartPlay; ++i)
            Spawn();
}

void NetworkSpawner::_Reset()
{
    isActive = isInited = false;
    spawnables.clear();
    spawnPointsTranforms.clear();
}

void NetworkSpawner::OnTick()
{
    if (!isActive || !isInited || spawnables.empty() || spawnPointsTranforms.empty() || ticksPerSpawn == 0)
        return;
    if (runner->Tick() % ticksPerSpawn == 0 && GetWorld().GetRandom().Float(0, 100) < spawnChancePerSecond)
        Spawn();
}

void NetworkSpawner::Spawn()
{
    Random& random = GetWorld().GetRandom();
    const auto draw = [&random](const auto& list) -> const auto&
    {
        return list[static_cast<size_t>(random.Int(0, static_cast<int>(list.size())))];
    };
    const auto& spawnable = draw(spawnables);
    if (const auto& point = draw(spawnPointsTranforms))
        spawnable->Spawn(*point, spawnPointRadius, nullptr);
}

} // namespace Tovak
