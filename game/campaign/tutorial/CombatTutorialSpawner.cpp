/*
 * Places the fighting lesson's pick-ups and enemies when the lesson's states ask for them. Each
 * kind has its own container and its own points; pick-ups are made to last, and enemies are made
 * to stand still. Enemy templates are loaded ahead at the start, and the containers are emptied
 * when the spawner is destroyed.
 */
#include "game/campaign/tutorial/CombatTutorialSpawner.h"

#include "engine/content/Fields.h"
#include "engine/navigation/NavAgent.h"
#include "game/campaign/enemies/EnemyBaseController.h"
#include "game/campaign/spawning/AllowedBullets.h"
#include "game/campaign/spawning/BaseSpawnable.h"
#include "game/campaign/spawning/SimpleAddressablesSpawnable.h"
#include "game/campaign/spawning/SpawnableController.h"
#include "game/campaign/spawning/SpawnerConfig.h"
#include "game/combat/targets/EnemyAttackable.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<CombatTutorialSpawner> registration("CombatTutorialSpawner");
}

void CombatTutorialSpawner::PickUps::Describe(Fields& f)
{
    f("spawnable", spawnable)("points", points)("refill", refill);
    f.Check(spawnable != nullptr, "spawnable", "the name of a pick-up to spawn");
    // SpawnFirstRound takes the first point without a test.
    f.Check(!points.empty(), "points", "a place for the first round at least");
}

void CombatTutorialSpawner::Pupil::Describe(Fields& f)
{
    f("spawnable", spawnable)("point", point);
    f.Check(spawnable != nullptr, "spawnable", "the name of an enemy to spawn");
}

void CombatTutorialSpawner::Describe(Fields& f)
{
    f("spawnablesParentTransform", spawnablesParentTransform);
    f("health", health)("melee", melee)("shotgun", shotgun)("pistol", pistol);
    f("thief", thief)("rabbit", rabbit)("clown", clown)("snake", snake)("bear", bear);
}

void CombatTutorialSpawner::OnStart()
{
    // These templates are loaded only on demand; starting now spares the first Spawn the wait.
    for (const Pupil* enemy : AllEnemies())
        enemy->spawnable->WarmUp();
}

void CombatTutorialSpawner::OnDestroyed()
{
    // Pick-ups and enemies have different container classes; gathered by their common interface,
    // they can be cleared in one loop.
    std::vector<ISpawnableDataContainer*> all;
    for (const Pupil* enemy : AllEnemies())
        all.push_back(enemy->spawnable.get());
    for (const PickUps* kind : AllPickUps())
        all.push_back(kind->spawnable.get());
    for (ISpawnableDataContainer* spawnable : all)
        if (spawnable) {
            // Objects still in use go back to the pool before it is emptied.
            spawnable->ClearActive();
            spawnable->Clear();
        }
}

void CombatTutorialSpawner::Init(const SpawnerConfig& config,
                                 const std::vector<WeaponSubType>& allowedWeaponBullets)
{
    // GetSpawnables returns a fresh vector that lives as long as the loop, so moving from it takes
    // nothing from the config. The entries are added to those of earlier calls.
    for (auto& spawnable : config.GetSpawnables())
        spawnables.push_back(std::move(spawnable));
    CleanUpBulletSpawnables(allowedWeaponBullets);
}

void CombatTutorialSpawner::CleanUpBulletSpawnables(const std::vector<WeaponSubType>& allowedBullets)
{
    KeepAllowedBullets(spawnables, allowedBullets);
}

void CombatTutorialSpawner::SpawnPickUp(const PickUps& pickUps, const Place& point)
{
    // A place left unset, such as the refill of something that is never used up, spawns nothing.
    if (!point)
        return;
    // Without the lasting flag the pick-up would vanish when its duration is over, 15 seconds by
    // default.
    if (auto* made = pickUps.spawnable->Spawn(*point, 0, spawnablesParentTransform.Get()))
        if (auto* pickUp = made->Transform().Find<SpawnableController>())
            pickUp->SetShouldLastForever(true);
}

void CombatTutorialSpawner::SpawnFirstRound()
{
    for (const PickUps* kind : AllPickUps())
        SpawnPickUp(*kind, kind->points.front());
}

void CombatTutorialSpawner::SpawnSecondRound()
{
    // Starts at 1, as point 0 belongs to the first round. A kind with three points adds two here,
    // a kind with one adds none.
    for (const PickUps* kind : AllPickUps())
        for (size_t i = 1; i < kind->points.size(); ++i)
            SpawnPickUp(*kind, kind->points[i]);
}

void CombatTutorialSpawner::SpawnBulletByType(WeaponSubType weaponType)
{
    if (weaponType == WeaponSubType::SHOTGUN)
        SpawnPickUp(shotgun, shotgun.refill);
    else if (weaponType == WeaponSubType::PISTOL)
        SpawnPickUp(pistol, pistol.refill);
    else if (weaponType == WeaponSubType::MELEE)
        SpawnPickUp(melee, melee.refill);
}

EnemyBaseController* CombatTutorialSpawner::SpawnPassiveEnemy(const Pupil& pupil)
{
    auto* made = pupil.spawnable->Spawn(*pupil.point, 0, spawnablesParentTransform.Get());
    auto* enemy = made ? made->Transform().Find<EnemyBaseController>() : nullptr;
    if (!enemy)
        return nullptr;
    // The agent may sit on a child object. An enemy without one is accepted as it is.
    if (auto* agent = enemy->FindInChildren<NavAgent>())
        agent->SetEnabled(false);
    enemy->ChangeState(EnemyStateType::DO_NOTHING);
    return enemy;
}

Routine CombatTutorialSpawner::SpawnEnemiesRoutine()
{
    for (const Pupil* enemy : {&thief, &rabbit, &clown, &snake}) {
        SpawnPassiveEnemy(*enemy);
        // The enemies appear at 0, 0.5, 1 and 1.5 seconds. The last wait counts too, so a caller
        // that awaits the routine goes on after 2 seconds.
        co_await Seconds(0.5f);
    }
}

void CombatTutorialSpawner::SpawnSingleEnemy(int maxHealth)
{
    if (EnemyBaseController* const enemy = SpawnPassiveEnemy(bear))
        enemy->Find<EnemyAttackable>()->SetMaxHealth(maxHealth);
}

} // namespace Tovak
