#pragma once

#include "engine/net/NetworkedArray.h"
#include "engine/net/PlayerRef.h"
#include "engine/net/RolledBack.h"
#include "game/combat/targets/Attackable.h"
#include "game/core/IActivatable.h"
#include "game/core/IResetable.h"
#include "game/multiplayer/avatar/body/IAutoAimTarget.h"
#include "game/multiplayer/avatar/body/IRespawnable.h"

namespace Engine {
class FeedbackSequence;
class GroundMarker;
class Model;
} // namespace Engine

namespace Tovak {

class HPBarController;
class HeavyHit;
class IBonusManager;
struct BonusContainer;

// An attackable has an event of the same name.
class MindsAvatarsDeath : public IRespawnable
{
public:
    void OnDeath() final { OnAvatarDeath(); }

protected:
    virtual void OnAvatarDeath() = 0;
};

// The health of an avatar. The server decides what hurts; the others replay each hit once, between ticks.
class NetworkPlayerAttackable : public AttackableOn<Engine::NetworkBehaviour>,
                                public IResetable,
                                public MindsAvatarsDeath,
                                public IActivatable,
                                public IAutoAimTarget
{
public:
    struct HitData
    {
        int32_t Damage = 0;
        Engine::PlayerRef killerRef;
        std::array<int32_t, 3> Direction{}; // hundredths
        uint32_t WeaponTypeByte = 0;

        HitData() = default;
        HitData(int damage, Engine::PlayerRef killer, Engine::Vec3 direction, WeaponSubType weapon);
        Engine::Vec3 GetDirection() const;
        WeaponSubType Weapon() const { return static_cast<WeaponSubType>(WeaponTypeByte); }
        bool IsByHand() const
        {
            return Weapon() == WeaponSubType::UNARMED || Weapon() == WeaponSubType::MELEE;
        }
    };
    Engine::Networked<uint8_t> guid{this, "GUID", &NetworkPlayerAttackable::OnAutoAimTargetGUIDChanged};
    Engine::Networked<int32_t> currentMaxHitPoints{this, "CurrentMaxHitPoints",
                                                   &NetworkPlayerAttackable::OnMaxHitPointsChanged};
    Engine::Networked<int32_t> hitPoints{this, "HitPoints", &NetworkPlayerAttackable::OnHitPointsChanged};
    Engine::NetworkedArray<HitData, 16> hitDataBuffer{this, "hitDataBuffer"};
    Engine::Networked<bool> isShield{this, "IsShield", &NetworkPlayerAttackable::OnShieldStateChanged};
    Engine::Networked<uint16_t> hitsCount{this, "hitsCount"};
    Engine::Networked<bool> isDead{this, "IsDead"};
    Engine::Networked<uint8_t> team{this, "Team", &NetworkPlayerAttackable::OnTeamChanged};

    Engine::Event<> OnDeathFUN; // within the tick of the blow

    void OnCreated() override;
    void OnSpawned() override;
    void OnRender() override;
    void OnDespawned() override;
    void Describe(Engine::Fields& fields) override;

    void TakeDamage(int damage, Engine::Vec3 direction, WeaponSubType weaponType, uint8_t attackers,
                    int playerRef, bool isBossHit) override;
    void Heal(float healPercentage, bool playFeedbacks) override;
    void EnableShield(bool enable) override;
    void SetTeam(uint8_t newTeam) override;
    void Activate(bool active) override { isActive = active; }
    void _Reset() override;
    void OnRespawn() override;
    void OnRespawnShown() override;
    using AttackableOn<Engine::NetworkBehaviour>::OnDeath; // the event
    void InvokeOnHit(Engine::Vec3 direction, bool isDeathBlow);
    void InvokeOnDeath(Engine::Vec3 direction) { onDeath(direction); }

    bool IsDead() const override { return isDead; }
    void SetIsDead(bool dead) override { isDead = dead; }
    uint8_t Team() const override { return team; }
    int CurrentMaxHitPoints() const override { return currentMaxHitPoints; }
    int HitPoints() const override { return hitPoints; }
    float ColliderRadius() const override { return 0; }
    float HitStopDuration() const override { return 0; }
    std::string Name() const override { return {}; }
    Engine::Vec3 IndicatorScale() const override { return indicatorScale; }
    Engine::Vec3 IndicatorOffsetY() const override { return indicatorOffsetY; }
    void Revive() override {}
    void Kill(Engine::Vec3) override {}
    void GetBarSprites(std::shared_ptr<Engine::Sprite>& left,
                       std::shared_ptr<Engine::Sprite>& right) const override;
    uint8_t GetGUID() const override { return guid; }
    IAttackable* GetAttackable() override { return this; }

protected:
    void OnAvatarDeath() override;
    virtual void ProcessHitData(const HitData& hit); // shows it
    void Play(const Engine::Ref<Engine::FeedbackSequence>& feedbacks, float intensity = 1) const;
    bool IsSeen() const; // nobody watches a dedicated server

    Engine::RolledBack<bool> isActive{this};
    Engine::Ref<Engine::FeedbackSequence> onTakeDamageFeedbacks, onMeleeHitFeedbacks;

private:
    void UpgradeMaxHitPoints(float perc);
    void OnBonusUpdated(const BonusContainer& bonus);
    void ReportKill(const HitData& hit) const;
    void ReportDamage(const HitData& hit) const;
    void ShowHeavyHit(const HitData& hit) const;
    void ShowDeath();
    void ShowSide(); // whether he is the player's friend
    void ShowBar(bool show) const;
    void LinkHealthBar(); // of the player's screen
    void OnAutoAimTargetGUIDChanged();
    void OnMaxHitPointsChanged() { onMaxHpChanged(currentMaxHitPoints); }
    void OnHitPointsChanged() { onHpChanged(hitPoints); }
    void OnShieldStateChanged() { onShieldStatusChanged(isShield); }
    void OnTeamChanged() { sideIsShown = false; }

    int maxHitPointsDefault = 100;
    Engine::Ref<Engine::FeedbackSequence> onDeathFeedbacks, onFloatingTextFeedbacks;
    Engine::Ref<Engine::FeedbackSequence> onOwnHitFeedbacks; // for who is hit alone
    Engine::Ref<HeavyHit> heavyHit;                          // for him and who struck
    Engine::Ref<Engine::GroundMarker> circleIndicatorRenderer;
    Engine::Ref<Engine::Model> outline;
    Engine::Color allyCircleColor{0.55f, 0.9f, 1, 0.85f}, enemyCircleColor{1, 0.6f, 0.2f, 0.85f};
    Engine::Color allyOutlineFillColor{0}, enemyOutlineFillColor{0};
    Engine::Vec3 indicatorScale{1}, indicatorOffsetY{0};

    Engine::RolledBack<float> hpToHeal{this}; // what doesn't make up a whole point yet
    uint16_t hitsProcessedCount = 0;          // where the server's hits are only shown
    bool deathIsShown = false, sideIsShown = false, barIsShown = true;
    Engine::Ref<IBonusManager> bonusManager;
    Engine::Ref<HPBarController> healthBar;
};

} // namespace Tovak
