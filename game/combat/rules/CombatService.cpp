#include "game/combat/rules/CombatService.h"

#include "engine/content/EnumNames.h"
#include "engine/log/Log.h"
#include "game/combat/rules/CombatCollisionsConfig.h"
#include "game/combat/rules/EffectsDB.h"
#include "game/combat/rules/EnvironmentWeaponTypeDamagePairs.h"
#include "game/combat/rules/ProgressionConfig.h"

#include <stdexcept>

using namespace Engine;

namespace Tovak {

CombatService::CombatService(
    std::shared_ptr<Tovak::EnemiesProgressionConfig> enemiesProgression,
    std::shared_ptr<Tovak::BossesProgressionConfig> bossesProgression, std::shared_ptr<EffectsDB> effectsDB,
    std::shared_ptr<CombatCollisionsConfig> collisionsConfig,
    std::shared_ptr<EnvironmentWeaponTypeDamagePairs> environmentWeaponTypeDamagePairs)
    : EnemiesProgressionConfig(std::move(enemiesProgression)),
      BossesProgressionConfig(std::move(bossesProgression)), effectsDB(std::move(effectsDB)),
      collisionsConfig(std::move(collisionsConfig)),
      environmentWeaponTypeDamagePairs(std::move(environmentWeaponTypeDamagePairs))
{
    for (const WeaponTypeDamagePair& pair : GetWeaponTypeDamagePairs())
        if (!environmentWeaponTypeDamages.emplace(pair.WeaponSubtype, pair.Damage).second)
            throw std::invalid_argument("Two environment damages for " +
                                        std::string(NameOf(pair.WeaponSubtype)));
}

std::shared_ptr<Effect> CombatService::GetEffect(uint8_t GUID) const
{
    const auto found = GetAllEffects().find(GUID);
    if (found != GetAllEffects().end())
        return found->second;
    Log::Error("Couldn't locate effect with GUID -> " + std::to_string(GUID));
    return nullptr;
}

const ICombatService::Effects& CombatService::GetAllEffects() const
{
    return effectsDB->effectsDict;
}

LayerMask CombatService::GetBulletCollisionsMask(bool isEnemy) const
{
    return isEnemy ? collisionsConfig->EnemyBulletLayerCollisionMask
                   : collisionsConfig->BulletCollisionLayerMask;
}

LayerMask CombatService::GetEnemyDamageLayerMask() const
{
    return collisionsConfig->EnemyDoDamageMask;
}

LayerMask CombatService::GetMultiplayerBulletCollisionMask() const
{
    return collisionsConfig->MultiplayerBulletCollisionLayerMask;
}

LayerMask CombatService::GetPlayerAttackTargetsLayerMask() const
{
    return collisionsConfig->PlayerAttackTargetsLayerMask;
}

const std::vector<WeaponTypeDamagePair>& CombatService::GetWeaponTypeDamagePairs() const
{
    return environmentWeaponTypeDamagePairs->DamagePairs;
}

int CombatService::GetDamageFromWeaponType(WeaponSubType weaponType) const
{
    const auto found = environmentWeaponTypeDamages.find(weaponType);
    return found == environmentWeaponTypeDamages.end() ? environmentWeaponTypeDamagePairs->DefaultDamage
                                                       : found->second;
}

EnemyProgressionData CombatService::GetEnemyProgressionData(Difficulty difficulty) const
{
    if (const EnemyProgressionData* data = EnemiesProgressionConfig->Find(difficulty))
        return *data;
    Log::Error("Failed to find enemy progression data set of difficulty " + std::string(NameOf(difficulty)));
    return {};
}

BossProgressionData CombatService::GetBossProgressionData(Difficulty difficulty) const
{
    if (const BossProgressionData* data = BossesProgressionConfig->Find(difficulty))
        return *data;
    Log::Error("Failed to find boss progression data of difficulty " + std::string(NameOf(difficulty)));
    return {};
}

std::array<EffectData, 2> CombatService::GetEnemyProgressionEffects(Difficulty difficulty, int level) const
{
    return EnemiesProgressionConfig->Effects(GetEnemyProgressionData(difficulty), level);
}

std::array<EffectData, 2> CombatService::GetBossProgressionEffects(Difficulty difficulty, int level) const
{
    return BossesProgressionConfig->Effects(GetBossProgressionData(difficulty), level);
}

} // namespace Tovak
