#include "game/bosses/gangster/GangsterBossAttackController.h"

#include "engine/animation/Animator.h"
#include "engine/audio/Sound.h"
#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/physics/Collider.h"
#include "engine/visual/Particles.h"
#include "game/bosses/gangster/GangsterBossMovementController.h"
#include "game/campaign/units/PhysicsEventsPublisher.h"
#include "game/combat/WeaponController.h"
#include "game/combat/clips/AnimConstants.h"
#include "game/combat/weapons/PlayWhenAsked.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/weapons/LiveWeaponRecord.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<GangsterBossAttackController> registration("GangsterBossAttackController");

} // namespace

void GangsterBossAttackController::OnCreated()
{
    BossAttackController::OnCreated();
    attackable = FindInParents<IAttackable>();
    for (const auto& effect : dashVFXs)
        PlayWhenAsked(effect->Object());
}

void GangsterBossAttackController::OnStart()
{
    BossAttackController::OnStart();
    FindInParents<GangsterBossMovementController>()->OnMovingChanged.Add(
        this, &GangsterBossAttackController::EnableBumperDamage);
    dashTargetIndicator = MakeIndicator(dashTargetIndicatorPrefab);
    bumperCollider->SetEnabled(false);
}

void GangsterBossAttackController::Attack(IAttackable* target, std::function<void()> OnAttackCompleted,
                                          AttackType attackType)
{
    isAlreadyVictory = false;
    BossAttackController::Attack(target, std::move(OnAttackCompleted), attackType);
}

void GangsterBossAttackController::StopAttackRoutine()
{
    BossAttackController::StopAttackRoutine();
    gangsterTurn.Stop();
}

std::vector<AttackType> GangsterBossAttackController::GetAvailableAttacks(IAttackable* target)
{
    const LiveWeaponRecord& weapon = *inventory->EquipedWeaponRecord();
    std::vector<AttackType> attacks;
    if (weapon.RemainingCooldown() <= 0)
        attacks.push_back(AttackType::NORMAL);
    if (weapon.RemainingHeavyAttackCooldown() <= 0)
        attacks.push_back(AttackType::HEAVY);
    if (target && dashCooldown <= 0 &&
        Distance(truckTransform->Position(), target->GetWorldPosition()) >= dashMinDistance)
        attacks.push_back(AttackType::DASH);
    return attacks;
}

void GangsterBossAttackController::StartCoolDowns(const std::vector<AttackType>& attackTypes)
{
    for (const AttackType type : attackTypes)
        if (type == AttackType::DASH)
            StartRoutine(Cooldown(&dashCooldown, dashCooldownDefault, type));
        else if (type == AttackType::NORMAL || type == AttackType::HEAVY)
            inventory->EquipedWeaponRecord()->StartCooldown(type);
}

Routine GangsterBossAttackController::AttackNormal(Ref<IAttackable> target)
{
    return FireSalvo(target, AttackType::NORMAL);
}

Routine GangsterBossAttackController::AttackHeavy(Ref<IAttackable> target)
{
    return FireSalvo(target, AttackType::HEAVY);
}

// Marks where the rockets will come down. They leave when the animation says so.
Routine GangsterBossAttackController::FireSalvo(Ref<IAttackable> target, AttackType attackType)
{
    FaceTarget(*gangsterTransform, target->transform());
    co_await NextFrame();
    const bool isHeavy = attackType == AttackType::HEAVY;
    LiveWeaponRecord& launcher = *inventory->EquipedWeaponRecord();
    if (target)
        launcher.WeaponController()->CacheDirections(target->GetWorldPosition(), isHeavy);
    launcher.StartCooldown(attackType);
    animator->SetTrigger(isHeavy ? AnimConstants::HEAVY_ATTACK : AnimConstants::ATTACK);
}

void GangsterBossAttackController::OnAnimationAboutToExitNormal()
{
    BossAttackController::OnAnimationAboutToExitNormal();
    StopTurning();
}

void GangsterBossAttackController::OnAnimationAboutToExitHeavy()
{
    BossAttackController::OnAnimationAboutToExitHeavy();
    StopTurning();
}

void GangsterBossAttackController::DoDamageRanged(IAttackable& target, std::optional<Vec3> direction,
                                                  const Weapon& weapon)
{
    BossAttackController::DoDamageRanged(target, direction, weapon);
    Celebrate();
}

void GangsterBossAttackController::DoDamageHeavy(IAttackable& target, std::optional<Vec3> direction,
                                                 const Weapon& weapon)
{
    BossAttackController::DoDamageHeavy(target, direction, weapon);
    Celebrate();
}

void GangsterBossAttackController::Celebrate()
{
    if (std::exchange(isAlreadyVictory, true))
        return;
    animator->SetTrigger("Victory");
    if (onAttackHitFeedback)
        onAttackHitFeedback->Play();
}

void GangsterBossAttackController::HideSigns()
{
    BossAttackController::HideSigns();
    StopDashEffects();
}

void GangsterBossAttackController::StopDashEffects()
{
    dashTargetIndicator->SetActive(false);
    for (const auto& effect : dashVFXs)
        effect->Stop();
}

void GangsterBossAttackController::Describe(Fields& f)
{
    BossAttackController::Describe(f);
    f("gangsterTransform", gangsterTransform)("truckTransform", truckTransform);
    f("truckCollider", truckCollider)("dashDamageRange", dashDamageRange);
    f("dashCooldownDefault", dashCooldownDefault)("dashChargeTime", dashChargeTime);
    f("dashSpeed", dashSpeed)("dashAcceleration", dashAcceleration)("dashMinDistance", dashMinDistance);
    f("dashMaxDistance", dashMaxDistance)("dashTargetIndicatorPrefab", dashTargetIndicatorPrefab);
    f("dashVFXs", dashVFXs)("dashTargetIndicatorYOffset", dashTargetIndicatorYOffset);
    f("dashTargetIndicatorForwardOffset", dashTargetIndicatorForwardOffset);
    DescribeMask(f, "dashStopLayers", dashStopLayers);
    f("dashAudioClip", dashAudioClip)("bumperCollider", bumperCollider);
    f("bumperNormalDamageRange", bumperNormalDamageRange);
    f("bumperTimeBetweenDamage", bumperTimeBetweenDamage);
    f("physicsEventPublisher", physicsEventPublisher);
    f.Check(dashSpeed > 0 && dashAcceleration > 0, "dashSpeed", "to get anywhere");
}

} // namespace Tovak
