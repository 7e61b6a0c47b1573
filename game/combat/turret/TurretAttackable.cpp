#include "game/combat/turret/TurretAttackable.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "game/core/events/CombatEvents.h"

#include <algorithm>

namespace Tovak {

namespace {

const Engine::RegisterComponent<TurretAttackable> registration("TurretAttackable");

} // namespace

void TurretAttackable::TakeDamage(int, Engine::Vec3 direction, WeaponSubType, uint8_t hitTeam, int,
                                  bool isBossHit)
{
    if (hitTeam == Team() || isDead)
        return;
    SetHitPoints(isBossHit ? 0 : std::max(0, currentHitPoints - 1));
    if (currentHitPoints > 0) {
        onHit(this, {direction, false});
        if (onHitFeedback)
            onHitFeedback->Play();
        return;
    }
    isDead = true;
    onDeath(direction);
}

void TurretAttackable::_Reset()
{
    SetHitPoints(currentMaxHitPoints);
    isDead = false;
}

void TurretAttackable::Describe(Engine::Fields& f)
{
    f("CurrentMaxHitPoints", currentMaxHitPoints)("onHitFeedback", onHitFeedback);
    f.Check(currentMaxHitPoints > 0, "CurrentMaxHitPoints", "at least 1");
}

} // namespace Tovak
