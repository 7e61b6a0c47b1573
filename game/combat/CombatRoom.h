#pragma once

#include <memory>

namespace Engine {
class Fields;
}

namespace Tovak {

class BossesProgressionConfig;
class CombatCollisionsConfig;
class EffectsDB;
class EnemiesProgressionConfig;
class EnvironmentWeaponTypeDamagePairs;
class ServiceRoster;

// What combat brings to the game: its settings in the main scene, its services and trackers.
struct CombatRoom
{
    std::shared_ptr<EnemiesProgressionConfig> enemiesProgressionConfig;
    std::shared_ptr<BossesProgressionConfig> bossesProgressionConfig;
    std::shared_ptr<EffectsDB> effectsDB;
    std::shared_ptr<CombatCollisionsConfig> collisionsConfig;
    std::shared_ptr<EnvironmentWeaponTypeDamagePairs> environmentTypeDamagePairs;

    void Describe(Engine::Fields& fields);
    void Register(ServiceRoster& services) const;
};

} // namespace Tovak
