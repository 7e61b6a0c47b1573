#include "game/combat/targets/DizAttackable.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/ui/Sprite.h"
#include "engine/visual/Particles.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/ITutorialService.h"
#include "game/combat/targets/DamageReduction.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ITracker.h"
#include "game/core/ServiceProvider.h"
#include "game/core/events/CombatEvents.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<DizAttackable> registration("DizAttackable");

} // namespace

void DizAttackable::Describe(Fields& f)
{
    f("maxHitPointsDefault", maxHitPointsDefault)("revivalThreshold", revivalThreshold);
    f("ShieldVfx", ShieldVfx)("onHealFeedbacks", onHealFeedbacks);
    f("onTakeDamageFeedbacks", onTakeDamageFeedbacks)("Name", name);
    f("normalBarSprites", normalBarSprites)("mergedBarSprites", mergedBarSprites);
    f.Check(maxHitPointsDefault > 0, "maxHitPointsDefault", "more than 0");
}

void DizAttackable::OnCreated()
{
    bonusManager = Find<IBonusManager>();
}

void DizAttackable::OnEnabled()
{
    bonusManager->OnBonusUpdated().Add(this, &DizAttackable::OnBonusUpdated);
}

void DizAttackable::OnStart()
{
    Service<ITracker<DizAttackable>>().Register(this);
    auto& events = Service<IEventAggregator>();
    events.Subscribe<OnSubMapWinConditionReached>(this);
    events.Subscribe<OnMapStarPlayEventArgs>(this);
    events.Subscribe<OnSubMapStart>(this);
    events.Subscribe<OnSubMapExit>(this);
    events.Subscribe<OnLoadAboutToFinishEventArgs>(this);
    SetCurrentMaxHitPoints(maxHitPointsDefault);
}

void DizAttackable::OnDisabled()
{
    bonusManager->OnBonusUpdated().Remove(this, &DizAttackable::OnBonusUpdated);
}

void DizAttackable::Handler(const void*, const OnLoadAboutToFinishEventArgs&)
{
    if (!Service<IMapsManagerService>().IsHub())
        revivalCount = revivalThreshold;
}

void DizAttackable::Handler(const void*, const OnMapStarPlayEventArgs&)
{
    UpgradeMaxHealth();
    SetShield(false);
    isTimerEnd = false;
}

void DizAttackable::Handler(const void*, const OnSubMapWinConditionReached&)
{
    isTimerEnd = true;
}

void DizAttackable::Handler(const void*, const OnSubMapStart& e)
{
    inSyncWithDazu = e.IsBossSubMap;
}

void DizAttackable::Handler(const void*, const OnSubMapExit&)
{
    inSyncWithDazu = false;
}

void DizAttackable::TakeDamage(int damage, Vec3 direction, WeaponSubType, uint8_t team, int, bool)
{
    if (team == Team() || isShield || isDead || isTimerEnd)
        return;
    if (onTakeDamageFeedbacks)
        onTakeDamageFeedbacks->Play();
    SetHitPoints(currentHitPoints - ReducedDamage(damage, *bonusManager));
    SetHitPoints(std::max(0, currentHitPoints));
    if (currentHitPoints > 0) {
        onHit(this, {direction, false});
        return;
    }
    isDead = true;
    deathDirection = direction;
    if (revivalCount <= 0 && Service<ITutorialService>().FirstLevelTutorialPassed())
        onDeath(deathDirection);
    else
        Service<IEventAggregator>().Invoke(this, OnWaitingForRevivalEventArgs());
}

void DizAttackable::EnableShield(bool enable)
{
    SetShield(enable);
    if (ShieldVfx)
        enable ? ShieldVfx->Play() : ShieldVfx->Stop();
}

void DizAttackable::SetShield(bool shield)
{
    isShield = shield;
    onShieldStatusChanged(shield);
}

// Unlike the hero he keeps no fractions, so that small steps of a long heal do nothing.
void DizAttackable::Heal(float healPercentage, bool playFeedbacks)
{
    const float healed = static_cast<float>(currentMaxHitPoints) * healPercentage;
    SetHitPoints(currentHitPoints + static_cast<int>(std::nearbyint(healed)));
    SetHitPoints(std::clamp(currentHitPoints, 0, currentMaxHitPoints));
    if (playFeedbacks && onHealFeedbacks)
        onHealFeedbacks->Play();
}

void DizAttackable::UpgradeMaxHealth()
{
    const float added = bonusManager->GetBonus(BonusType::HP) * static_cast<float>(maxHitPointsDefault);
    const int maximum = maxHitPointsDefault + static_cast<int>(std::ceil(added));
    const int hitPoints = static_cast<int>(std::ceil(ShareOf(maximum)));
    SetCurrentMaxHitPoints(maximum);
    SetHitPoints(hitPoints);
}

void DizAttackable::_Reset()
{
    SetCurrentMaxHitPoints(maxHitPointsDefault);
    SetHitPoints(maxHitPointsDefault);
    isDead = false;
    SetShield(false);
    isTimerEnd = false;
}

} // namespace Tovak
