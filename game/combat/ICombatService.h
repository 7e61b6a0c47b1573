#pragma once

#include "engine/physics/Layer.h"
#include "game/combat/EffectData.h"
#include "game/combat/WeaponTypeDamagePair.h"
#include "game/combat/rules/EnemyProgressionData.h"
#include "game/core/IService.h"

#include <array>
#include <map>
#include <memory>
#include <vector>

namespace Tovak {

class Effect;

// The rules that all fights share: timed effects by their number, what attacks can hit, what props
// withstand, and how enemies grow from level to level.
class ICombatService : public IService
{
public:
    using Effects = std::map<uint8_t, std::shared_ptr<Effect>>;

    virtual std::shared_ptr<Effect> GetEffect(uint8_t GUID) const = 0; // none, and an error in the log
    virtual const Effects& GetAllEffects() const = 0;
    virtual Engine::LayerMask GetBulletCollisionsMask(bool isEnemy) const = 0; // by who shoots
    virtual Engine::LayerMask GetEnemyDamageLayerMask() const = 0;
    virtual Engine::LayerMask GetMultiplayerBulletCollisionMask() const = 0;
    virtual Engine::LayerMask GetPlayerAttackTargetsLayerMask() const = 0;
    virtual const std::vector<WeaponTypeDamagePair>& GetWeaponTypeDamagePairs() const = 0;
    virtual int GetDamageFromWeaponType(WeaponSubType weaponType) const = 0; // in hits of a prop
    // Zeros, and an error in the log, for a difficulty without data.
    virtual EnemyProgressionData GetEnemyProgressionData(Difficulty difficulty) const = 0;
    virtual BossProgressionData GetBossProgressionData(Difficulty difficulty) const = 0;
    // More hit points and more damage, for good.
    virtual std::array<EffectData, 2> GetEnemyProgressionEffects(Difficulty difficulty, int level) const = 0;
    virtual std::array<EffectData, 2> GetBossProgressionEffects(Difficulty difficulty, int level) const = 0;
};

} // namespace Tovak
