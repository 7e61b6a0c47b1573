#pragma once

#include "game/campaign/levels/IDropDisplay.h"
#include "game/combat/targets/Attackable.h"
#include "game/combat/targets/DeathTexts.h"
#include "game/core/ISubscriber.h"
#include "game/core/events/CombatEvents.h"
#include "game/core/stats/StatKey.h"

#include <array>

namespace Engine {
class FeedbackSequence;
}

namespace Tovak {

class IBonusManager;
struct BonusContainer;

// A boss's health. He can be harmed until he or the hero has fallen.
class BossAttackable : public Attackable, public IItemDropDisplay, public ISubscriber<OnDazuDeathEventArgs>
{
public:
    BossAttackable() : Attackable(EnemyTeam) {}

    void OnCreated() override;
    void OnEnabled() override;
    void OnStart() override;
    void OnDisabled() override;
    void Describe(Engine::Fields& fields) override;

    void TakeDamage(int damage, Engine::Vec3 direction, WeaponSubType weaponType, uint8_t team,
                    int playerRef = -1, bool isBossHit = false) override;
    void EnableShield(bool) override {}
    Engine::SceneObject& HitParticlesTransform() const override;
    float ColliderRadius() const override { return colliderRadius; }
    Engine::Vec3 IndicatorScale() const override { return indicatorScale; }
    Engine::Vec3 IndicatorOffsetY() const override { return indicatorOffsetY; }
    bool CanBeTargetted() const override { return true; }
    float HitStopDuration() const override { return hitStopDuration; }
    std::string Name() const override { return localizedName.Get(); }
    void GetBarSprites(std::shared_ptr<Engine::Sprite>& left,
                       std::shared_ptr<Engine::Sprite>& right) const override;
    void PlayItemDropFeedbacks(const std::vector<std::shared_ptr<Reward>>& rewards) override;
    void Handler(const void* sender, const OnDazuDeathEventArgs& e) override;

private:
    int MaxWithBonus(float bonus) const;
    void OnBonusUpdated(const BonusContainer& total);
    void Die(Engine::Vec3 direction, WeaponSubType weaponType);

    int maxHitPoints = 600;
    Engine::Ref<Engine::FeedbackSequence> OnDeathFeedbacks, OnGetHitFeedbacks;
    Engine::Ref<Engine::SceneObject> hitParticlesTransform;
    float colliderRadius = 1;
    Engine::Vec3 indicatorScale{1}, indicatorOffsetY{0};
    float hitStopDuration = 0.5f;                              // seconds
    std::array<std::shared_ptr<Engine::Sprite>, 2> barSprites; // left, right
    Engine::LocalizedText localizedName;
    StatKey deathMainStatKey = StatKey::BOSS_KILL, deathTypeStatKey = StatKey::NONE;
    DeathTexts deathTexts;

    Engine::Ref<IBonusManager> bonusManager;
    bool isActive = false;
};

} // namespace Tovak
