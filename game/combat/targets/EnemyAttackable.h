#pragma once

#include "game/campaign/levels/IDropDisplay.h"
#include "game/combat/targets/Attackable.h"
#include "game/combat/targets/DeathTexts.h"
#include "game/core/IResetable.h"
#include "game/core/stats/StatKey.h"

namespace Engine {
class FeedbackSequence;
} // namespace Engine

namespace Tovak {

class IBonusManager;
class IEffectsManager;
struct BonusContainer;

// The health of an enemy: it feels hits, announces its death and shows what it drops.
class EnemyAttackable : public Attackable, public IItemDropDisplay, public IResetable
{
public:
    EnemyAttackable() : Attackable(EnemyTeam) {}

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    void TakeDamage(int damage, Engine::Vec3 direction, WeaponSubType weaponSubtype, uint8_t team,
                    int playerRef = -1, bool isBossHit = false) override;
    void TakeEffects(const std::vector<std::shared_ptr<Effect>>& effects) override;
    void Kill(Engine::Vec3 direction) override; // raises no OnHit
    void SetMaxHealth(int health);
    void StopTracking() { SetTracked(false); } // nobody aims at it any more
    void PlayItemDropFeedbacks(const std::vector<std::shared_ptr<Reward>>& rewards) override;

    Engine::SceneObject& HitParticlesTransform() const override;
    float ColliderRadius() const override { return colliderRadius; }
    Engine::Vec3 IndicatorScale() const override { return targetIndicatorScale; }
    Engine::Vec3 IndicatorOffsetY() const override { return targetIndicatorPositionYOffset; }
    bool CanBeTargetted() const override { return true; }
    void _Reset() override;

    void Describe(Engine::Fields& fields) override;

private:
    int MaxWithBonus(float bonus) const;
    void Die(int damage, Engine::Vec3 direction, WeaponSubType weaponSubtype);
    void OnBonusUpdated(const BonusContainer& total);
    void SetTracked(bool tracked);

    int maxHitPoints = 30;
    Engine::Vec3 targetIndicatorPositionYOffset{0}, targetIndicatorScale{1};
    Engine::Ref<Engine::SceneObject> hitParticlesTransform;
    Engine::Ref<Engine::FeedbackSequence> OnGetHitFeedbacks, OnDeathFeedbacks;
    DeathTexts deathTexts;
    StatKey mainDeathStat = StatKey::ENEMY_KILL, enemyTypeDeathStat = StatKey::NONE;

    Engine::Ref<IBonusManager> bonusManager;
    Engine::Ref<IEffectsManager> effectsManager;
    float colliderRadius = 0.5f;
    bool isTracked = false;
    WeaponSubType killWeaponSubType = WeaponSubType::UNARMED;
};

} // namespace Tovak
