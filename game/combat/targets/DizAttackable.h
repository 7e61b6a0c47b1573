#pragma once

#include "game/combat/targets/Attackable.h"
#include "game/core/IResetable.h"
#include "game/core/ISubscriber.h"
#include "game/core/events/ApplicationEvents.h"
#include "game/core/events/MapEvents.h"

#include <array>

namespace Engine {
class FeedbackSequence;
class Particles;
} // namespace Engine

namespace Tovak {

class IBonusManager;
struct BonusContainer;

// The dog's health. Like the hero's it lives for the whole run; its controller resets it with each load.
class DizAttackable : public Attackable,
                      public IResetable,
                      public ISubscriber<OnSubMapWinConditionReached>,
                      public ISubscriber<OnMapStarPlayEventArgs>,
                      public ISubscriber<OnSubMapStart>,
                      public ISubscriber<OnSubMapExit>,
                      public ISubscriber<OnLoadAboutToFinishEventArgs>
{
public:
    using Sprites = std::array<std::shared_ptr<Engine::Sprite>, 2>; // left, right

    DizAttackable() : Attackable(0) {}

    void OnCreated() override;
    void OnEnabled() override;
    void OnStart() override;
    void OnDisabled() override;

    void TakeDamage(int damage, Engine::Vec3 direction, WeaponSubType weaponType, uint8_t team,
                    int playerRef = -1, bool isBossHit = false) override;
    void Heal(float healPercentage, bool playFeedbacks) override;
    void EnableShield(bool enable) override;
    void Revive() override { --revivalCount; } // a revival brings back the hero, not the dog

    std::string Name() const override { return name; }
    const Sprites& BarSprites() const { return inSyncWithDazu ? mergedBarSprites : normalBarSprites; }
    void _Reset() override;

    void Handler(const void* sender, const OnSubMapWinConditionReached& e) override;
    void Handler(const void* sender, const OnMapStarPlayEventArgs& e) override;
    void Handler(const void* sender, const OnSubMapStart& e) override;
    void Handler(const void* sender, const OnSubMapExit& e) override;
    void Handler(const void* sender, const OnLoadAboutToFinishEventArgs& e) override;

    void Describe(Engine::Fields& fields) override;

private:
    void OnBonusUpdated(const BonusContainer&) { UpgradeMaxHealth(); }
    void UpgradeMaxHealth();
    void SetShield(bool shield);

    int maxHitPointsDefault = 100;
    int revivalThreshold = 0; // revivals in each level
    std::string name;
    Engine::Ref<Engine::Particles> ShieldVfx;
    Engine::Ref<Engine::FeedbackSequence> onHealFeedbacks, onTakeDamageFeedbacks;
    Sprites normalBarSprites, mergedBarSprites;

    Engine::Ref<IBonusManager> bonusManager;
    bool isShield = false;
    bool isTimerEnd = false; // the sub-map is over: no more harm
    bool inSyncWithDazu = false;
    int revivalCount = 0;
    Engine::Vec3 deathDirection{0};
};

} // namespace Tovak
