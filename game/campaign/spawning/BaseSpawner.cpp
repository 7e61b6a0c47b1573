/*
 * Spawns random things from a configured list at random points while isActive is set. Init must
 * fill the list and limits first, as an empty list spawns nothing. Start then makes the first
 * batch, and OnUpdate gives one chance a second. Both go through Spawn, which counts successes
 * where a sub-map has a ceiling. Events steer the rest: the start of play calls Start, while a
 * map's start, a won sub-map, the hero's death or few enough enemies left clear isActive.
 */
#include "game/campaign/spawning/BaseSpawner.h"

#include "engine/content/Template.h"
#include "engine/scene/World.h"
#include "game/campaign/IInGameManager.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/maps/LevelData.h"
#include "game/campaign/spawning/AllowedBullets.h"
#include "game/campaign/spawning/SpawnerConfig.h"
#include "game/core/IEventAggregator.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<BaseSpawner> registration("BaseSpawner");

} // namespace

void BaseSpawner::Describe(Fields& f)
{
    f("spawnPointsTranforms", spawnPointsTranforms)("spawnablesParentTransform", spawnablesParentTransform);
    f("spawnerID", spawnerID);
    f.Check(!spawnPointsTranforms.empty(), "spawnPointsTranforms", "at least one place");
}

void BaseSpawner::OnEnabled()
{
    TrackedWhileEnabled::OnEnabled();
    Service<IInGameManager>().OnEnemyKillCountUpdated().Add(this, &BaseSpawner::OnEnemyKillCountUpdated);
    auto& events = Service<IEventAggregator>();
    events.Subscribe<OnMapStartEventArgs>(this);
    events.Subscribe<OnSubMapStart>(this);
    events.Subscribe<OnMapStarPlayEventArgs>(this);
    events.Subscribe<OnSubMapWinConditionReached>(this);
    events.Subscribe<OnDazuDeathEventArgs>(this);
}

void BaseSpawner::OnDisabled()
{
    TrackedWhileEnabled::OnDisabled();
    // The services may be gone by now, so each is looked up and tested.
    if (auto* manager = ServiceProvider::FindService<IInGameManager>())
        manager->OnEnemyKillCountUpdated().Remove(this, &BaseSpawner::OnEnemyKillCountUpdated);
    if (auto* events = ServiceProvider::FindService<IEventAggregator>()) {
        events->Unsubscribe<OnMapStartEventArgs>(this);
        events->Unsubscribe<OnSubMapStart>(this);
        events->Unsubscribe<OnMapStarPlayEventArgs>(this);
        events->Unsubscribe<OnSubMapWinConditionReached>(this);
        events->Unsubscribe<OnDazuDeathEventArgs>(this);
    }
}

void BaseSpawner::OnDestroyed()
{
    for (const auto& spawnable : spawnables)
        spawnable->Clear();
}

void BaseSpawner::Init(const SpawnerConfig& config, const std::vector<WeaponSubType>& allowedWeaponBullets)
{
    enemyRemainingThresshold = config.enemyRemainingStopThresshold;
    stopOnEnemyRemaining = enemyRemainingThresshold > 0;
    spawnAtStartPlay = config.spawnAtStartPlay;
    spawnCountAtStartPlay = config.spawnCountAtStartPlay;
    spawnPointRadius = config.spawnPointRadius;
    spawnChancePerSecond = config.spawnChancePerSecond;
    mostAtOnce = config.mostEnemiesAtOnce;
    spawnables = config.GetSpawnables();
    for (const auto& spawnable : spawnables)
        spawnable->WarmUp();

    const auto& maps = Service<IMapsManagerService>();
    // Only enemies outside boss maps have a ceiling; without one spawnCount stays 0 and mostAtOnce
    // has no effect either.
    useMaxSpawnCount = config.targetSpawerID == SpawnerConfig::Enemies && !maps.IsBossMap();
    spawnCount = killCount = 0;
    if (useMaxSpawnCount)
        maxSpawnCount = maps.GetSelectedLevelData()->GetMobCountPerSubmap(maps.SelectedLevelDifficulty());
    if (spawnerID == SpawnerConfig::Bullets)
        CleanUpBulletSpawnables(allowedWeaponBullets);
}

// Leaves what is no ammunition.
void BaseSpawner::CleanUpBulletSpawnables(const std::vector<WeaponSubType>& allowedBullets)
{
    KeepAllowedBullets(spawnables, allowedBullets);
}

void BaseSpawner::Activate(bool active)
{
    if (active)
        return Start();
    isActive = false;
    for (const auto& spawnable : spawnables)
        spawnable->ClearActive();
}

void BaseSpawner::Start()
{
    isActive = true;
    if (spawnAtStartPlay && !spawnables.empty())
        for (int i = 0; i < spawnCountAtStartPlay; ++i)
            Spawn();
}

// One chance a second, whatever a frame brings.
void BaseSpawner::OnUpdate()
{
    // The timer stands still while spawning is off or the ceiling is reached.
    if (!isActive || spawnables.empty() || (useMaxSpawnCount && spawnCount >= maxSpawnCount))
        return;
    secondTimer += GetWorld().GetTime().Delta();
    if (secondTimer <= 1)
        return;
    // Set to 0 instead of less 1, so a frame of 2.5 seconds still brings a single chance.
    secondTimer = 0;
    // With 12 spawned, 7 killed and a limit of 5, this second's chance is lost; the timer has
    // already restarted.
    if (useMaxSpawnCount && mostAtOnce > 0 && spawnCount - killCount >= mostAtOnce)
        return;
    // The chance is in percent: 25 spawns in about one second of four.
    if (GetWorld().GetRandom().Float(0, 100) < spawnChancePerSecond)
        Spawn();
}

void BaseSpawner::Spawn()
{
    Random& random = GetWorld().GetRandom();
    // The list must not be empty here; Start and OnUpdate both check that before they call.
    const auto spawnable =
        spawnables[static_cast<size_t>(random.Int(0, static_cast<int>(spawnables.size())))];
    const auto point = random.Int(0, static_cast<int>(spawnPointsTranforms.size()));
    const SceneObject& place = *spawnPointsTranforms[static_cast<size_t>(point)];
    // Spawn stands first so that it runs with or without a ceiling. A failed one returns null and
    // is not counted, which leaves its place for a later chance.
    if (spawnable->Spawn(place, spawnPointRadius, spawnablesParentTransform.Get()) && useMaxSpawnCount)
        ++spawnCount;
}

void BaseSpawner::OnEnemyKillCountUpdated(int current, int max)
{
    killCount = current;
    // With max 50 and a threshold of 5, the 45th kill ends the spawning.
    if (stopOnEnemyRemaining && enemyRemainingThresshold >= max - current)
        isActive = false;
}

void BaseSpawner::Handler(const void*, const OnMapStartEventArgs&)
{
    isActive = false;
}

void BaseSpawner::Handler(const void*, const OnSubMapStart&)
{
    // The ceiling applies to each sub-map anew, so both counts start over together.
    spawnCount = killCount = 0;
}

void BaseSpawner::Handler(const void*, const OnMapStarPlayEventArgs&)
{
    Start();
}

void BaseSpawner::Handler(const void*, const OnSubMapWinConditionReached&)
{
    // Stops new spawns only; what is out stays, unlike with Activate(false).
    isActive = false;
}

void BaseSpawner::Handler(const void*, const OnDazuDeathEventArgs&)
{
    isActive = false;
}

} // namespace Tovak
