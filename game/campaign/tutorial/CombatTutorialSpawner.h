#pragma once

#include "engine/scene/Component.h"
#include "game/campaign/markers/Tracked.h"
#include "game/items/WeaponSubType.h"

#include <memory>
#include <vector>

namespace Tovak {

class BaseSpawnable;
class EnemyBaseController;
class ISpawnableDataContainer;
class SimpleAddressablesSpawnable;
class SpawnableController;
class SpawnerConfig;

// Sets the fighting lesson's scene: each pick-up and each enemy at its place when the lesson asks for it.
class CombatTutorialSpawner : public TrackedWhileEnabled<CombatTutorialSpawner>
{
public:
    void OnStart() override;
    void OnDestroyed() override;
    void Describe(Engine::Fields& fields) override;

    // Once for each of the map's settings. No weapons allow all ammunition.
    void Init(const SpawnerConfig& config, const std::vector<WeaponSubType>& allowedWeaponBullets);
    void SpawnFirstRound();
    void SpawnSecondRound();
    void SpawnBulletByType(WeaponSubType weaponType); // for a weapon that has run dry
    Engine::Routine SpawnEnemiesRoutine();
    void SpawnSingleEnemy(int maxHealth);

protected:
    virtual void CleanUpBulletSpawnables(const std::vector<WeaponSubType>& allowedBullets);

private:
    using Place = Engine::Ref<Engine::SceneObject>;
    struct PickUps
    {
        std::shared_ptr<BaseSpawnable> spawnable;
        std::vector<Place> points; // the first round's, then the second's
        Place refill;              // none for what is never used up
        void Describe(Engine::Fields& fields);
    };
    struct Pupil // an enemy that holds still
    {
        std::shared_ptr<SimpleAddressablesSpawnable> spawnable;
        Place point;
        void Describe(Engine::Fields& fields);
    };

    void SpawnPickUp(const PickUps& pickUps, const Place& point);
    EnemyBaseController* SpawnPassiveEnemy(const Pupil& enemy); // or none
    std::vector<PickUps*> AllPickUps() { return {&health, &melee, &shotgun, &pistol}; }
    std::vector<Pupil*> AllEnemies() { return {&thief, &rabbit, &clown, &snake, &bear}; }

    Place spawnablesParentTransform;
    PickUps health, melee, shotgun, pistol;
    Pupil thief, rabbit, clown, snake, bear;
    std::vector<std::shared_ptr<ISpawnableDataContainer>> spawnables;
};

} // namespace Tovak
