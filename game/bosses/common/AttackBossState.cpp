/*
 * Carries a boss through one stay in his attack state: a special attack if one was asked for, else
 * a blow of his weapon, else straight back to walking. Attacks report their end through callbacks,
 * and isActive makes those that come after the stay do nothing. What follows a blow is left to the
 * subclass, which may use StartFollowUp or WalkOn.
 */
#include "game/bosses/common/AttackBossState.h"

#include "engine/scene/World.h"
#include "game/bosses/common/BossAttackController.h"
#include "game/bosses/common/BossController.h"
#include "game/combat/turret/Turret.h"
#include "game/core/ITracker.h"
#include "game/core/ServiceProvider.h"
#include "game/core/utils/IListExtensions.h"

using namespace Engine;

namespace Tovak {

AttackBossState::AttackBossState(BossController& boss, Vec2 walkDurationRange)
    : boss(boss), walkDurationRange(walkDurationRange)
{
}

void AttackBossState::OnEnter()
{
    const EnemyStateMachine& machine = boss.Machine();
    isActive = true;
    normalAttacksCount = 0;
    target = machine.GetBlackboardValue<Ref<IAttackable>>(EnemyKeys::CurrentTarget);
    if (!target)
        target = machine.GetBlackboardValue<Ref<IAttackable>>(EnemyKeys::DazuAttackable);
    const bool isSpecial = machine.GetBlackboardValue<bool>(BossKeys::IsSpecialAttack);
    // A special attack that can't begin falls through to the weapon, and he walks on only if that
    // fails too.
    if (!(isSpecial && StartSpecialAttack(target.Get())) && !StartShortRangeAttack(target.Get()))
        WalkOn();
}

void AttackBossState::OnExit()
{
    isActive = false;
    boss.Attacks().StopAttackRoutine();
    // Cleared so that the next stay falls back to the hero unless somebody sets a new target.
    boss.Machine().SetBlackBoardValue(EnemyKeys::CurrentTarget, Ref<IAttackable>());
    boss.Machine().SetBlackBoardValue(BossKeys::HitTimerOn, false);
}

bool AttackBossState::StartSpecialAttack(IAttackable* available)
{
    const auto attacks = boss.Attacks().GetAvailableAttacks(available);
    if (attacks.empty() || !target)
        return false;
    boss.Attacks().Attack(
        target.Get(), [this] { OnSpecialAttackFinished(); },
        Multiplayer::IListExtensions::GetRandom(attacks));
    return true;
}

bool AttackBossState::StartShortRangeAttack(IAttackable* struck)
{
    const auto attacks = boss.Attacks().GetAvailableShortRangeAttacks();
    if (attacks.empty() || !struck)
        return false;
    boss.Attacks().Attack(
        struck, [this] { OnShortRangeAttack(); }, Multiplayer::IListExtensions::GetRandom(attacks));
    return true;
}

bool AttackBossState::StartFollowUp()
{
    const auto hero = boss.Machine().GetBlackboardValue<Ref<IAttackable>>(EnemyKeys::DazuAttackable);
    if (hero && boss.Attacks().CanAttack(hero.Get()))
        return StartShortRangeAttack(hero.Get());
    // The first turret in reach settles it. The list of short range attacks doesn't depend on the
    // target, so if it is empty another turret wouldn't help.
    for (const Turret* turret : Service<ITracker<Turret>>().GetAll())
        if (auto* standing = turret->Find<IAttackable>(); standing && boss.Attacks().CanAttack(standing))
            return StartShortRangeAttack(standing);
    return false;
}

void AttackBossState::OnShortRangeAttack()
{
    // Counts before it reports, so the first blow of a stay is told as 1.
    if (isActive) // the end of an attack may be told twice
        OnShortRangeAttackFinished(++normalAttacksCount);
}

void AttackBossState::OnSpecialAttackFinished()
{
    if (!isActive)
        return;
    // Only a special attack sets the length of the walk; after other blows the old value stays.
    boss.Machine().SetBlackBoardValue(
        BossKeys::WalkDuration, boss.GetWorld().GetRandom().Float(walkDurationRange.x, walkDurationRange.y));
    WalkOn();
}

void AttackBossState::WalkOn()
{
    boss.Machine().ChangeState(EnemyStateType::WALK_IN_RANGE);
}

} // namespace Tovak
