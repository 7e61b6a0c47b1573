#pragma once

#include "game/combat/WeaponType.h"
#include "game/core/assets/AssetReferenceWrapper.h"
#include "game/items/WeaponQuality.h"
#include "game/items/WeaponSubType.h"
#include "game/items/data/IntRange.h"
#include "game/items/data/ItemData.h"

#include <vector>

namespace Engine {
class SceneObject;
}

namespace Tovak {

class Effect;
class WeaponController;

enum class HandType
{
    RIGHT,
    LEFT
};

enum class RangedWeaponType
{
    NONE,
    SHOTGUN,
    ROCKET,
    RIFLE,
    PISTOL,
    MELEE
};

// A weapon and how it fights.
class WeaponData : public ItemData
{
public:
    WeaponQuality Quality = WeaponQuality::COMMON;
    WeaponSubType SubType = WeaponSubType::UNARMED;
    float range = 0;            // metres
    IntRange DamageRange{0, 0}; // the upper bound is never rolled
    float ReloadTime = 0;       // seconds
    AssetReferenceWrapper modelReference;
    std::vector<std::shared_ptr<Effect>> effects; // on those it hits
    std::shared_ptr<Engine::Sprite> icon;         // of the attack button
    std::shared_ptr<Engine::Sprite> weaponInfoIcon;
    WeaponType weaponType = WeaponType::UNARMED;
    int maxUseCount = 0; // for authors; magazines are in the weapons' database
    bool infiniteUses = false;
    HandType spawnAtHand = HandType::RIGHT;
    float cooldown = 0;    // seconds
    float spreadAngle = 0; // degrees, of several projectiles or of a melee swing
    int projectilesPerAttack = 1;
    float delayBetweenProjectiles = 0;
    bool hasHeavyAttack = false;
    int heavyAttackDamageMultiplier = 1;
    float heavyAttackCooldown = 0;
    int heavyAttackProjectilesPerAttack = 1;
    float heavyAttackDelayBetweenProjectiles = 0;
    float heavyAttackSpreadAngle = 0;
    RangedWeaponType rangedWeaponType = RangedWeaponType::NONE; // for authors

    std::shared_ptr<Engine::Sprite> CategoryIcon() const override;
    // Puts the model under a hand. None when the model can't fight.
    WeaponController* InstatiateWeapon(Engine::SceneObject* parentTransform);
    void ReleaseModel(); // once for each instance

    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
