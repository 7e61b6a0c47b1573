#include "game/combat/targets/EnemyAttackable.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/physics/Collider.h"
#include "engine/scene/World.h"
#include "game/campaign/ITutorialService.h"
#include "game/combat/Effect.h"
#include "game/combat/IEffectsManager.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ITracker.h"
#include "game/core/ServiceProvider.h"
#include "game/core/events/CombatEvents.h"
#include "game/core/stats/IStatsService.h"
#include "game/items/bonuses/IBonusManager.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<EnemyAttackable> registration("EnemyAttackable");

} // namespace

void EnemyAttackable::Describe(Fields& f)
{
    f("maxHitPoints", maxHitPoints)("targetIndicatorPositionYOffset", targetIndicatorPositionYOffset);
    f("targetIndicatorScale", targetIndicatorScale)("hitParticlesTransform", hitParticlesTransform);
    f("OnGetHitFeedbacks", OnGetHitFeedbacks)("OnDeathFeedbacks", OnDeathFeedbacks);
    f("mainDeathStat", mainDeathStat)("enemyTypeDeathStat", enemyTypeDeathStat);
    deathTexts.Describe(f);
    f.Check(maxHitPoints > 0, "maxHitPoints", "more than 0");
}

void EnemyAttackable::OnCreated()
{
    effectsManager = Find<IEffectsManager>();
    bonusManager = Find<IBonusManager>();
    if (const auto* body = Find<CapsuleCollider>())
        colliderRadius = body->Radius();
    if (bonusManager)
        bonusManager->OnBonusUpdated().Add(this, &EnemyAttackable::OnBonusUpdated);
    SetCurrentMaxHitPoints(MaxWithBonus(bonusManager ? bonusManager->GetBonus(BonusType::HP) : 0));
}

void EnemyAttackable::OnEnabled()
{
    SetHitPoints(currentMaxHitPoints);
    SetTracked(true);
}

void EnemyAttackable::OnDisabled()
{
    SetTracked(false);
}

void EnemyAttackable::SetTracked(bool tracked)
{
    if (std::exchange(isTracked, tracked) == tracked)
        return;
    if (auto* tracker = ServiceProvider::FindService<ITracker<IAttackable>>())
        tracked ? tracker->Register(this) : tracker->Unregister(this);
}

void EnemyAttackable::TakeDamage(int damage, Vec3 direction, WeaponSubType weaponSubtype, uint8_t team, int,
                                 bool)
{
    if (team == Team() || isDead || !Object().IsActive())
        return;
    Service<IStatsService>().Report(StatKey::DAMAGE, static_cast<uint32_t>(damage));
    SetHitPoints(currentHitPoints - damage);
    if (currentHitPoints <= 0)
        Die(damage, direction, weaponSubtype);
    else
        Play(OnGetHitFeedbacks, GetWorldPosition(), static_cast<float>(damage));
    onHit(this, {direction, isDead});
}

void EnemyAttackable::Die(int damage, Vec3 direction, WeaponSubType weaponSubtype)
{
    killWeaponSubType = weaponSubtype;
    SetTracked(false);
    isDead = true;
    Play(OnDeathFeedbacks, GetWorldPosition(), static_cast<float>(damage));
    onDeath(direction);
    StartRoutine(deathTexts.ShowKill(Object(), weaponSubtype));
    auto& stats = Service<IStatsService>();
    stats.Report(mainDeathStat, 1);
    stats.Report(enemyTypeDeathStat, 1);
    stats.ReportWeaponTypeEnemyKill(weaponSubtype, 1);
    Service<IEventAggregator>().Invoke(this, OnEnemyDeathEventArgs());
}

void EnemyAttackable::Kill(Vec3 direction)
{
    if (isDead)
        return;
    isDead = true;
    StartRoutine(deathTexts.ShowKill(Object(), killWeaponSubType));
    Play(OnDeathFeedbacks, GetWorldPosition());
    onDeath(direction);
    SetTracked(false);
    auto& stats = Service<IStatsService>();
    stats.Report(mainDeathStat, 1);
    stats.Report(enemyTypeDeathStat, 1);
    Service<IEventAggregator>().Invoke(this, OnEnemyDeathEventArgs());
}

void EnemyAttackable::TakeEffects(const std::vector<std::shared_ptr<Effect>>& effects)
{
    if (isDead || !effectsManager)
        return;
    for (const auto& effect : effects)
        effectsManager->AddEffect(effect, 0, 0);
}

void EnemyAttackable::PlayItemDropFeedbacks(const std::vector<std::shared_ptr<Reward>>& rewards)
{
    StartRoutine(deathTexts.ShowDrops(Object(), rewards));
}

// Whole hit points, unlike the hero's bonus.
int EnemyAttackable::MaxWithBonus(float bonus) const
{
    return maxHitPoints + static_cast<int>(std::ceil(bonus));
}

void EnemyAttackable::OnBonusUpdated(const BonusContainer& total)
{
    if (!Service<ITutorialService>().CombatTutorialPassed())
        return;
    const int maximum = MaxWithBonus(total.hpBonusPerc);
    const int hitPoints = static_cast<int>(std::ceil(ShareOf(maximum)));
    SetCurrentMaxHitPoints(maximum);
    SetHitPoints(hitPoints);
}

void EnemyAttackable::SetMaxHealth(int health)
{
    SetCurrentMaxHitPoints(health);
    SetHitPoints(health);
}

SceneObject& EnemyAttackable::HitParticlesTransform() const
{
    return hitParticlesTransform ? *hitParticlesTransform : Object();
}

void EnemyAttackable::_Reset()
{
    SetMaxHealth(MaxWithBonus(bonusManager ? bonusManager->GetBonus(BonusType::HP) : 0));
    isDead = false;
    killWeaponSubType = WeaponSubType::UNARMED;
}

} // namespace Tovak
