#pragma once

#include "game/campaign/markers/Tracked.h"
#include "game/campaign/spawning/SpawnsList.h"
#include "game/core/ISubscriber.h"
#include "game/core/events/CombatEvents.h"
#include "game/core/events/MapEvents.h"
#include "game/items/WeaponSubType.h"

namespace Tovak {

class SpawnerConfig;

// Spawns a map's enemies or pick-ups at its points: some when play starts, and one by chance each second.
class BaseSpawner : public TrackedWhileEnabled<BaseSpawner>,
                    public ISubscriber<OnMapStartEventArgs>,
                    public ISubscriber<OnSubMapStart>,
                    public ISubscriber<OnMapStarPlayEventArgs>,
                    public ISubscriber<OnSubMapWinConditionReached>,
                    public ISubscriber<OnDazuDeathEventArgs>
{
public:
    void OnEnabled() override;
    void OnUpdate() override;
    void OnDisabled() override;
    void OnDestroyed() override;
    void Describe(Engine::Fields& fields) override;

    int SpawnerID() const { return spawnerID; }
    // `allowedWeaponBullets`: what the hero's weapons take; none of them means no choice.
    void Init(const SpawnerConfig& config, const std::vector<WeaponSubType>& allowedWeaponBullets);
    void Activate(bool active); // off: takes back all that is out

    void Handler(const void* sender, const OnMapStartEventArgs& e) override;
    void Handler(const void* sender, const OnSubMapStart& e) override;
    void Handler(const void* sender, const OnMapStarPlayEventArgs& e) override;
    void Handler(const void* sender, const OnSubMapWinConditionReached& e) override;
    void Handler(const void* sender, const OnDazuDeathEventArgs& e) override;

private:
    void Start();
    void Spawn();
    void CleanUpBulletSpawnables(const std::vector<WeaponSubType>& allowedBullets);
    void OnEnemyKillCountUpdated(int current, int max);

    std::vector<Engine::Ref<Engine::SceneObject>> spawnPointsTranforms;
    Engine::Ref<Engine::SceneObject> spawnablesParentTransform;
    int spawnerID = 0;

    bool spawnAtStartPlay = false;
    int spawnCountAtStartPlay = 0;
    float spawnPointRadius = 0, spawnChancePerSecond = 0;
    SpawnsListBase::Spawnables spawnables;
    bool useMaxSpawnCount = false;
    int maxSpawnCount = 0, spawnCount = 0; // in this sub-map
    int mostAtOnce = 0, killCount = 0;
    bool stopOnEnemyRemaining = false;
    int enemyRemainingThresshold = 0;
    bool isActive = false;
    float secondTimer = 0; // since the last chance
};

} // namespace Tovak
