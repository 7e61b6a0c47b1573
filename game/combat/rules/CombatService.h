#pragma once

#include "game/combat/ICombatService.h"

namespace Tovak {

class BossesProgressionConfig;
class CombatCollisionsConfig;
class EffectsDB;
class EnemiesProgressionConfig;
class EnvironmentWeaponTypeDamagePairs;

class CombatService : public ICombatService
{
public:
    CombatService(std::shared_ptr<Tovak::EnemiesProgressionConfig> enemiesProgression,
                  std::shared_ptr<Tovak::BossesProgressionConfig> bossesProgression,
                  std::shared_ptr<EffectsDB> effectsDB,
                  std::shared_ptr<CombatCollisionsConfig> collisionsConfig,
                  std::shared_ptr<EnvironmentWeaponTypeDamagePairs> environmentWeaponTypeDamagePairs);

    std::shared_ptr<Effect> GetEffect(uint8_t GUID) const override;
    const Effects& GetAllEffects() const override;
    Engine::LayerMask GetBulletCollisionsMask(bool isEnemy) const override;
    Engine::LayerMask GetEnemyDamageLayerMask() const override;
    Engine::LayerMask GetMultiplayerBulletCollisionMask() const override;
    Engine::LayerMask GetPlayerAttackTargetsLayerMask() const override;
    const std::vector<WeaponTypeDamagePair>& GetWeaponTypeDamagePairs() const override;
    int GetDamageFromWeaponType(WeaponSubType weaponType) const override;
    EnemyProgressionData GetEnemyProgressionData(Difficulty difficulty) const override;
    BossProgressionData GetBossProgressionData(Difficulty difficulty) const override;
    std::array<EffectData, 2> GetEnemyProgressionEffects(Difficulty difficulty, int level) const override;
    std::array<EffectData, 2> GetBossProgressionEffects(Difficulty difficulty, int level) const override;

private:
    std::shared_ptr<Tovak::EnemiesProgressionConfig> EnemiesProgressionConfig;
    std::shared_ptr<Tovak::BossesProgressionConfig> BossesProgressionConfig;
    std::shared_ptr<EffectsDB> effectsDB;
    std::shared_ptr<CombatCollisionsConfig> collisionsConfig;
    std::shared_ptr<EnvironmentWeaponTypeDamagePairs> environmentWeaponTypeDamagePairs;
    std::map<WeaponSubType, int> environmentWeaponTypeDamages;
};

} // namespace Tovak
