/*
 * Runs the close attacks of a boss who fights with a log, says which attacks are open to him and
 * starts their cooldowns. A swing or a smash comes in two halves: a routine turns him, starts the
 * weapon's attack, triggers the animation and shows a mark on the ground, and the matching OnApply
 * method strikes and hides the mark. Cooldowns of the far attacks live in this object, those of
 * the close ones in the equipped weapon's record, so a weapon must be equipped before the close
 * ones are asked for. The marks are made in OnStart, while the log is looked up whenever a weapon
 * is equipped.
 */
#include "game/bosses/barbarian/BarbarianBossAttackController.h"

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/Sound.h"
#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/log/Log.h"
#include "engine/navigation/NavAgent.h"
#include "engine/physics/Collider.h"
#include "engine/visual/Particles.h"
#include "game/bosses/common/BossMovementController.h"
#include "game/campaign/units/PhysicsEventsPublisher.h"
#include "game/combat/clips/AnimConstants.h"
#include "game/combat/weapons/PlayWhenAsked.h"
#include "game/core/AnimEventPublisher.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/owned/Weapon.h"
#include "game/items/weapons/LiveWeaponRecord.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<BarbarianBossAttackController> registration("BarbarianBossAttackController");

} // namespace

void BarbarianBossAttackController::OnCreated()
{
    BossAttackController::OnCreated();
    // An effect that isn't set is passed over.
    for (const auto& effect : {smashVFX, chargeVFX, logThrowVFX})
        if (effect)
            PlayWhenAsked(effect->Object());
    movementController = Find<BossMovementController>();
    agent = Find<NavAgent>();
}

void BarbarianBossAttackController::OnEnabled()
{
    // Runs at every enabling, so his old handlers come off first; otherwise each would be called
    // twice after the second time.
    for (AnimEventPublisher* publisher : animator->Behaviours<AnimEventPublisher>()) {
        publisher->OnBeforeExit.RemoveAllOf(this);
        publisher->OnExitAction.RemoveAllOf(this);
        // The publishers are told apart by name alone, so these strings must match the names in
        // the animator exactly. A publisher with another name gets no handler here.
        if (publisher->Name() == "Attack_Melee")
            publisher->OnBeforeExit.Add(this, &BarbarianBossAttackController::OnAttackAnimationExit);
        else if (publisher->Name() == "Attack_Area")
            publisher->OnExitAction.Add(this, [this] { areaAttackfinished = true; });
        else if (publisher->Name() == "Pick_Up_Log")
            publisher->OnBeforeExit.Add(this, &BarbarianBossAttackController::PickUpLog);
        else if (publisher->Name() == "Attack_Smash")
            publisher->OnBeforeExit.Add(this, [this] { smashVFX->Restart(); });
    }
}

void BarbarianBossAttackController::OnStart()
{
    BossAttackController::OnStart();
    // The weapon is looked up when the hit lands, not now, so the handler stays right after a
    // change of weapon.
    onAttackHitCached = [this] {
        OnAttackHit(attackablesBuffer, 1, *inventory->EquipedWeaponRecord()->Weapon);
    };
    swingTargetIndicator = MakeIndicator(swingTargetIndicatorPrefab);
    smashTargetIndicator = MakeIndicator(smashTargetIndicatorPrefab);
    chargeTargetIndicator = MakeIndicator(chargeTargetIndicatorPrefab);
    whirlwindTargetIndicator = MakeIndicator(whirlwindTargetIndicatorPrefab);
    logThrowTargetIndicator = MakeIndicator(logThrowTargetIndicatorPrefab);
    chargeCollider->SetEnabled(false);
}

// Finds the log anew for each weapon, since the parts of the one before belong to another object.
// The log must be the hand's first child and must carry a publisher on itself or below, with a
// collider that can be found from there. That collider starts switched off.
void BarbarianBossAttackController::OnWeaponEquiped(Weapon& weapon)
{
    BossAttackController::OnWeaponEquiped(weapon);
    logTransform = weaponParent->Child(0);
    logPhysicsEventPublisher = logTransform->FindInChildren<PhysicsEventsPublisher>();
    logCollider = logPhysicsEventPublisher->Find<Collider>();
    logCollider->SetEnabled(false);
}

bool BarbarianBossAttackController::CanAttack(IAttackable* target)
{
    // Asks about the close attacks only; the far ones have their own test in GetAvailableAttacks.
    // One close attack off cooldown is enough.
    return !IsAttacking() && !GetAvailableShortRangeAttacks().empty() && IsInReach(*target);
}

// Lists the far attacks whose cooldown is over and whose distance fits; the bounds themselves
// don't count. With the default distances and no cooldowns running, a target 8.5 m away allows all
// three, one at 7.5 m the charge and the whirl, and one at 5 m the whirl alone. Without a target
// the list is empty.
std::vector<AttackType> BarbarianBossAttackController::GetAvailableAttacks(IAttackable* target)
{
    if (!target)
        return {};
    const float distance = Distance(GetTransform().Position(), target->transform().Position());
    std::vector<AttackType> attacks;
    if (logThrowCooldown <= 0 && distance > logMinDistance)
        attacks.push_back(AttackType::LOG_THROW);
    if (chargeCooldown <= 0 && distance > chargeMinDistance)
        attacks.push_back(AttackType::DASH);
    if (whirlwindCooldown <= 0 && distance < whirlwindMaxDistance)
        attacks.push_back(AttackType::AREA);
    return attacks;
}

// Reads both cooldowns from the weapon's record, so it needs an equipped weapon. Distance plays no
// part here; CanAttack tests the reach separately.
std::vector<AttackType> BarbarianBossAttackController::GetAvailableShortRangeAttacks()
{
    const LiveWeaponRecord& weapon = *inventory->EquipedWeaponRecord();
    std::vector<AttackType> attacks;
    if (weapon.RemainingCooldown() <= 0)
        attacks.push_back(AttackType::NORMAL);
    if (weapon.RemainingHeavyAttackCooldown() <= 0)
        attacks.push_back(AttackType::HEAVY);
    return attacks;
}

void BarbarianBossAttackController::StartCoolDowns(const std::vector<AttackType>& attackTypes)
{
    // The three far attacks each count in a field of this object, which the routine gets by
    // address; any other type goes to the weapon's record. Several types may be started at once,
    // each with a cooldown of its own.
    for (const AttackType type : attackTypes)
        if (type == AttackType::DASH)
            StartRoutine(Cooldown(&chargeCooldown, chargeCooldownDefault, type));
        else if (type == AttackType::AREA)
            StartRoutine(Cooldown(&whirlwindCooldown, whirlwindCooldownDefault, type));
        else if (type == AttackType::LOG_THROW)
            StartRoutine(Cooldown(&logThrowCooldown, LogThrowCooldownDefault, type));
        else
            inventory->EquipedWeaponRecord()->StartCooldown(type);
}

Routine BarbarianBossAttackController::AttackNormal(Ref<IAttackable> target)
{
    // The target is used before the wait only. Facing stops one frame later, and the mark takes
    // its direction from his body after that.
    FaceTarget(*barbarianTransform, target->transform());
    co_await NextFrame();
    StopFacing();
    inventory->EquipedWeaponRecord()->StartAttack(AttackType::NORMAL, 0, Vec3(0));
    animator->SetTrigger(AnimConstants::ATTACK);
    const Vec3 position = barbarianTransform->Position();
    const float yaw = YawOf(barbarianTransform->Forward()); // whoever he turned to may be gone
    // The mark's height is the offset alone, counted from the world's y = 0; the smash mark adds
    // its offset to his own height instead.
    swingTargetIndicator->SetPose({position.x, swingTargetIndicatorYOffset, position.z},
                                  FromEuler({0, yaw, 0}));
    swingTargetIndicator->SetActive(true);
}

void BarbarianBossAttackController::OnApplyNormalAttack()
{
    Log::Info("ON APply Normal attack (swing)");
    const Vec3 position = GetTransform().Position(), forward = GetTransform().Forward();
    // Who gets hit is settled at this moment, not when the attack began, so a target that has left
    // in the meantime escapes. The swing is bounded by an angle, the smash by a radius.
    StrikeTargets(GetTargetsNonAloc(attackablesBuffer, position, forward, 0, swingAttackHalfAngle, true),
                  false);
    swingTargetIndicator->SetActive(false);
}

Routine BarbarianBossAttackController::AttackHeavy(Ref<IAttackable> target)
{
    // The same opening as in AttackNormal: one frame of facing, then the direction is left alone
    // before the smash point is worked out.
    FaceTarget(*barbarianTransform, target->transform());
    co_await NextFrame();
    StopFacing();
    inventory->EquipedWeaponRecord()->StartAttack(AttackType::HEAVY, 0, Vec3(0));
    animator->SetTrigger(AnimConstants::HEAVY_ATTACK);
    smashTargetIndicator->SetPosition(SmashPoint() + Up * smashTargetIndicatorYOffset);
    smashTargetIndicator->SetActive(true);
}

// The middle of the smash, shared by the mark and the strike so that both use one rule. It is
// worked out anew at each call: with the default range of 3, standing at the origin and facing +z,
// it is (0, 0, 3). If he moved or turned between the two calls, the strike would land beside the
// mark.
Vec3 BarbarianBossAttackController::SmashPoint() const
{
    return barbarianTransform->Position() + Normalized(barbarianTransform->Forward()) * smashAttackRange;
}

void BarbarianBossAttackController::OnApplyHeavyAttack()
{
    StrikeTargets(GetTargetsNonAloc(attackablesBuffer, SmashPoint(), barbarianTransform->Forward(),
                                    smashAttackRadius, 0, false),
                  true);
    smashTargetIndicator->SetActive(false);
    smashVFX->Stop();
}

// He counts as attacking until the callback is through, so that a smash is followed by a whirl or nothing.
void BarbarianBossAttackController::OnAnimationAboutToExitHeavy()
{
    BossAttackController::OnAnimationAboutToExitHeavy();
    // Comes after the base class has finished, so turning goes on during its part.
    StopTurning();
}

void BarbarianBossAttackController::StopAgent()
{
    // Switching the agent off is not relied on to clear its speed, which is set to zero as well.
    agent->SetEnabled(false);
    agent->SetVelocity(Vec3(0));
}

void BarbarianBossAttackController::HideSigns()
{
    // The base class hides its own signs first; what follows belongs to this boss alone.
    BossAttackController::HideSigns();
    // The mark exists only from OnStart on, and this may be called earlier.
    if (whirlwindTargetIndicator) // it goes with him
        whirlwindTargetIndicator->SetActive(false);
    for (const auto& effect : {smashVFX, chargeVFX, logThrowVFX})
        if (effect)
            effect->Stop();
}

void BarbarianBossAttackController::Describe(Fields& f)
{
    // The base class's settings come first. What changes during a fight, such as the cooldowns
    // left, the marks and the parts of the log, is left out, because it is set up by the methods
    // above.
    BossAttackController::Describe(f);
    f("barbarianTransform", barbarianTransform)("weaponParent", weaponParent);
    f("barbarianCollider", barbarianCollider);
    f("swingTargetIndicatorPrefab", swingTargetIndicatorPrefab);
    f("swingTargetIndicatorYOffset", swingTargetIndicatorYOffset);
    f("swingAttackHalfAngle", swingAttackHalfAngle);
    f("smashTargetIndicatorPrefab", smashTargetIndicatorPrefab)("smashVFX", smashVFX);
    f("smashTargetIndicatorYOffset", smashTargetIndicatorYOffset)("smashAttackRange", smashAttackRange);
    f("smashAttackRadius", smashAttackRadius);
    f("chargeTargetIndicatorPrefab", chargeTargetIndicatorPrefab)("chargeVFX", chargeVFX);
    f("chargeTargetIndicatorYOffset", chargeTargetIndicatorYOffset)("chargeChargeTime", chargeChargeTime);
    f("chargeSpeed", chargeSpeed)("chargeAcceleration", chargeAcceleration);
    f("chargeAnimExitDistance", chargeAnimExitDistance)("chargeMaxDistance", chargeMaxDistance);
    f("chargeCooldownDefault", chargeCooldownDefault)("chargeMinDistance", chargeMinDistance);
    f("chargeRecoveryTime", chargeRecoveryTime)("chargeAttackAudioClip", chargeAttackAudioClip);
    f("chargeDamageRange", chargeDamageRange);
    DescribeMask(f, "chargeStopLayers", chargeStopLayers);
    f("chargeCollider", chargeCollider)("physicsEventPublisher", physicsEventPublisher);
    f("logThrowTargetIndicatorPrefab", logThrowTargetIndicatorPrefab)("logThrowVFX", logThrowVFX);
    f("logThrowTargetIndicatorYOffset", logThrowTargetIndicatorYOffset)("LogThrowingTime", LogThrowingTime);
    f("LogFloatTimeBeforeFalling", LogFloatTimeBeforeFalling)("logDamageRange", logDamageRange);
    f("logFallingSpeed", logFallingSpeed)("logFallingAcceleration", logFallingAcceleration);
    f("logPickUpSpotDistanceFromLog", logPickUpSpotDistanceFromLog);
    f("logThrowRecoveryTime", logThrowRecoveryTime)("logDamageRadius", logDamageRadius);
    f("logFlyYOffset", logFlyYOffset)("logLandYOffset", logLandYOffset)("logDamageY", logDamageY);
    f("LogThrowCooldownDefault", LogThrowCooldownDefault)("logMinDistance", logMinDistance);
    f("whirlwindTargetIndicatorPrefab", whirlwindTargetIndicatorPrefab);
    f("whirlwindTargetIndicatorYOffset", whirlwindTargetIndicatorYOffset);
    f("whirlwindDuration", whirlwindDuration)("whirlwindHitDamageRange", whirlwindHitDamageRange);
    f("whirlwindSpeed", whirlwindSpeed)("whirlwindAcceleration", whirlwindAcceleration);
    f("whirlwindRecoveryTime", whirlwindRecoveryTime)("whirlwindMinDistance", whirlwindMinDistance);
    f("whirlwindMaxDistance", whirlwindMaxDistance)("whirlwindCooldownDefault", whirlwindCooldownDefault);
    f("whirlwindAudioClip", whirlwindAudioClip);
    // Each check covers a speed and its acceleration together but reports under the speed's name,
    // so a zero acceleration shows up as a complaint about chargeSpeed. The same goes for the log
    // below.
    f.Check(chargeSpeed > 0 && chargeAcceleration > 0, "chargeSpeed", "to get anywhere");
    f.Check(logFallingSpeed > 0 && logFallingAcceleration > 0, "logFallingSpeed", "to come down");
}

} // namespace Tovak
