#pragma once

#include "game/combat/targets/Attackable.h"
#include "game/core/IResetable.h"
#include "game/core/ISubscriber.h"
#include "game/core/events/ApplicationEvents.h"
#include "game/core/events/CombatEvents.h"
#include "game/core/events/MapEvents.h"
#include "game/core/events/TutorialEvents.h"

namespace Engine {
class FeedbackSequence;
}

namespace Tovak {

class HPBarController;
class IBonusManager;
struct BonusContainer;

// The hero's health. It lives for the whole run and follows the levels by their events: a fresh start
// with each level, no harm between a sub-map's end and the next play, and some revivals.
class DazuAttackable : public Attackable,
                       public IResetable,
                       public ISubscriber<OnSubMapWinConditionReached>,
                       public ISubscriber<OnMapStarPlayEventArgs>,
                       public ISubscriber<OnSubMapStart>,
                       public ISubscriber<OnSubMapExit>,
                       public ISubscriber<OnBossKillingBlowLandedArgs>,
                       public ISubscriber<OnStartLoadSequenceEventArgs>,
                       public ISubscriber<OnHubEnterEventArgs>,
                       public ISubscriber<OnCombatTutorialMapStartEventArgs>,
                       public ISubscriber<OnMapStartEventArgs>,
                       public ISubscriber<OnCombatTutorialAboutToFinishedEventArgs>
{
public:
    DazuAttackable() : Attackable(0) {}

    bool LostHP = false; // since the last reset
    int MaxHitPointsDefault() const { return maxHitPointsDefault; } // without bonuses

    void OnCreated() override;
    void OnEnabled() override;
    void OnStart() override;
    void OnDisabled() override;

    void TakeDamage(int damage, Engine::Vec3 direction, WeaponSubType weaponType, uint8_t team,
                    int playerRef = -1, bool isBossHit = false) override;
    void Heal(float healPercentage, bool playFeedbacks) override; // gathers fractions of a hit point
    void EnableShield(bool enable) override;
    void Revive() override;
    void Kill(); // for good, once he is down
    void Kill(Engine::Vec3 direction) override;

    float ColliderRadius() const override { return 2; }
    bool CanBeTargetted() const override { return true; }
    float HitStopDuration() const override { return 0; }
    std::string Name() const override { return name; }
    void GetBarSprites(std::shared_ptr<Engine::Sprite>& left,
                       std::shared_ptr<Engine::Sprite>& right) const override;
    void _Reset() override;

    void Handler(const void* sender, const OnSubMapWinConditionReached& e) override;
    void Handler(const void* sender, const OnMapStarPlayEventArgs& e) override;
    void Handler(const void* sender, const OnSubMapStart& e) override;
    void Handler(const void* sender, const OnSubMapExit& e) override;
    void Handler(const void* sender, const OnBossKillingBlowLandedArgs& e) override;
    void Handler(const void* sender, const OnStartLoadSequenceEventArgs& e) override;
    void Handler(const void* sender, const OnHubEnterEventArgs& e) override;
    void Handler(const void* sender, const OnCombatTutorialMapStartEventArgs& e) override;
    void Handler(const void* sender, const OnMapStartEventArgs& e) override;
    void Handler(const void* sender, const OnCombatTutorialAboutToFinishedEventArgs& e) override;

    void Describe(Engine::Fields& fields) override;

private:
    void OnBonusUpdated(const BonusContainer&) { UpgradeMaxHealth(); }
    void UpgradeMaxHealth();
    void ShowBar(bool show);

    int maxHitPointsDefault = 100;
    int revivalThreshold = 1; // revivals in each level
    std::string name;
    Engine::Ref<Engine::FeedbackSequence> onTakeDamageFeedbacks, onDeathFeedbacks, healthBarEnableFeedbacks;

    Engine::Ref<IBonusManager> bonusManager;
    Engine::Ref<HPBarController> healthBar;
    bool isShield = false;
    bool isTimerEnd = false; // the sub-map is over: no more harm
    bool resetHealth = false;
    bool hasDied = false; // for good
    int revivalCount = 0;
    float hpToHeal = 0; // healed, but less than a hit point
    Engine::Vec3 deathHitDirection{0};
};

} // namespace Tovak
