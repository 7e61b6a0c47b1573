// The truck as a weapon: its dash, and its bumper.

#include "engine/animation/Animator.h"
#include "engine/audio/Sound.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/physics/Collider.h"
#include "engine/scene/World.h"
#include "engine/visual/Particles.h"
#include "game/bosses/common/ChargeWay.h"
#include "game/bosses/common/VictimOf.h"
#include "game/bosses/gangster/GangsterBossAttackController.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/maps/MapRoot.h"
#include "game/campaign/maps/SubMapInfo.h"
#include "game/campaign/units/PhysicsEventsPublisher.h"
#include "game/core/ServiceProvider.h"
#include "game/items/bonuses/IBonusManager.h"

#include <limits>

using namespace Engine;

namespace Tovak {

namespace {

constexpr const char* IS_DASH = "IsDash";

} // namespace

Routine GangsterBossAttackController::AttackDash(Ref<IAttackable> target)
{
    dashHitTarget = false;
    // Raised while he still charges, so that a touch of the bumper from now on counts as the
    // dash's hit and not as an ordinary bump.
    isDashing = true;
    const Vec3 start = truckTransform->Position();
    // Aimed once, at where the target stands now. The way isn't corrected later, so the target can
    // step out of it during the charge.
    const ChargeWay way = ChargeWay::Aim(start, target->GetWorldPosition(), dashStopLayers,
                                         dashTargetIndicatorForwardOffset, dashMaxDistance);
    way.Show(*dashTargetIndicator, {start.x, dashTargetIndicatorYOffset, start.z},
             dashTargetIndicatorForwardOffset);
    for (const auto& effect : dashVFXs)
        effect->Play();
    // Exactly along the world's forward axis he needs no turn, and makes none.
    const float yaw = std::abs(YawOf(way.direction));
    // Time for each unit of yaw, the inverse of a speed: a charge of 1.5 s and a yaw of 90 give
    // 1/60. The test keeps a yaw of 0 from being divided by.
    const float speedInversed = yaw > 0 ? dashChargeTime / yaw : std::numeric_limits<float>::infinity();
    lookAtRoutine = StartRoutine(TurnTo(truckTransform, way.direction, speedInversed));
    // The figure on the truck gets a turn of its own, at the same pace.
    gangsterTurn = StartRoutine(TurnTo(gangsterTransform, way.direction, speedInversed));
    co_await Seconds(dashChargeTime);
    // Whatever is left of both turns is cut off here, so that they don't work against the run.
    StopTurning();
    gangsterTurn.Stop();

    StartRun();
    SubMapInfo& ground = *Service<IMapsManagerService>().GetCurrentMapRoot().SubMapInfo();
    // Squared, which saves the root. The limit of 0.1 below therefore means about 0.32 m from the
    // goal.
    const auto leftSquared = [this, &way] {
        const Vec3 left = way.target - truckTransform->Position();
        return glm::dot(left, left);
    };
    bool hasArrived = false;
    for (float speed = 0, left = leftSquared();
         left >= 0.1f && way.length * way.length - left <= dashMaxDistance * dashMaxDistance &&
         ground.IsPointWithinMapRangeRectangle(GetTransform().Position());) {
        speed = std::clamp(speed + GetWorld().GetTime().Delta() * dashAcceleration, 0.0f, dashSpeed);
        truckTransform->SetPosition(GetNextStepMovePosition(way.direction * speed, truckTransform->Position(),
                                                            way.target, hasArrived));
        left = leftSquared();
        // The bumper's handler just notes its hit, and the run ends here. As this comes after the
        // step, the truck may still move once after touching someone.
        if (dashHitTarget || hasArrived)
            break;
        co_await NextMovingFrame();
    }
    EndRun();
    // The cooldown counts from the end of the run. CompleteAttack stays last, as whoever hears of
    // the end may leave the attack at once.
    StartCoolDowns({AttackType::DASH});
    CompleteAttack();
}

void GangsterBossAttackController::StartRun()
{
    // A drive may have added the same handler before. Removing it first makes sure that it is
    // there once.
    physicsEventPublisher->OnTriggerEnterEvent.RemoveAllOf(this);
    physicsEventPublisher->OnTriggerEnterEvent.Add(this, &GangsterBossAttackController::OnBumperTriggerEnter);
    // The colliders change places for the run: the bumper touches and the truck's own doesn't.
    // EndRun changes them back, so each StartRun needs its EndRun.
    bumperCollider->SetEnabled(true);
    truckCollider->SetEnabled(false);
    animator->SetBool(IS_DASH, true);
    PlayAttackAudio(dashAudioClip, false);
}

void GangsterBossAttackController::EndRun()
{
    StopAttackAudio();
    animator->SetBool(IS_DASH, false);
    StopDashEffects();
    bumperCollider->SetEnabled(false);
    truckCollider->SetEnabled(true);
    isDashing = false;
    // This also takes away the handler of a drive, so bumps hurt again only after
    // EnableBumperDamage(true).
    physicsEventPublisher->OnTriggerEnterEvent.RemoveAllOf(this);
}

void GangsterBossAttackController::EnableBumperDamage(bool enable)
{
    physicsEventPublisher->OnTriggerEnterEvent.RemoveAllOf(this); // a drive may follow one without an end
    physicsEventPublisher->OnTriggerStayEvent.RemoveAllOf(this);
    bumperCollider->SetEnabled(enable);
    if (!enable)
        return;
    // A victim from an earlier drive is forgotten. Staying in contact does nothing until someone
    // enters anew.
    bumperTarget = nullptr;
    bumperDamageTimer = 0;
    physicsEventPublisher->OnTriggerEnterEvent.Add(this, &GangsterBossAttackController::OnBumperTriggerEnter);
    physicsEventPublisher->OnTriggerStayEvent.Add(this, &GangsterBossAttackController::OnBumperTriggerStay);
}

void GangsterBossAttackController::OnBumperTriggerEnter(Collider& other)
{
    IAttackable* const victim = VictimOf(other);
    if (!victim)
        return;
    // An ordinary bump hurts at once, and the timer then starts from 0 for the damage that follows
    // while the victim stays.
    if (!isDashing) {
        bumperTarget = victim;
        bumperDamageTimer = 0;
        return TakeBumperDamager(*victim);
    }
    dashHitTarget = true;
    // Taken away before any damage is dealt, so that one dash hurts once, even if the victim has
    // several colliders.
    physicsEventPublisher->OnTriggerEnterEvent.RemoveAllOf(this);
    DoSpecialDamage(*victim, dashDamageRange);
    animator->SetTrigger("Victory");
    if (onAttackHitFeedback)
        onAttackHitFeedback->Play();
}

void GangsterBossAttackController::OnBumperTriggerStay(Collider& other)
{
    // One victim is followed at a time, the last that entered. Another one in contact takes no
    // repeated damage.
    if (isDashing || !bumperTarget || !(bumperTarget == other.Find<IAttackable>()))
        return;
    // With 0.5 s between hits and steps of 0.2 s the timer reads 0.2, 0.4, 0.6 and the third step
    // hurts. It restarts from 0, so the surplus of 0.1 is dropped.
    bumperDamageTimer += GetWorld().GetTime().Delta();
    if (bumperDamageTimer < bumperTimeBetweenDamage)
        return;
    bumperDamageTimer = 0;
    TakeBumperDamager(*bumperTarget);
}

void GangsterBossAttackController::TakeBumperDamager(IAttackable& victim)
{
    const int roll = GetWorld().GetRandom().Int(bumperNormalDamageRange[0], bumperNormalDamageRange[1]);
    // The bonus is asked for at each hit, and the blow points where the truck is heading.
    victim.TakeDamage(WithBonus(roll, bonusManager->GetBonus(BonusType::DAMAGE)), truckTransform->Forward(),
                      WeaponSubType::ANY, attackable->Team(), 0, true);
}

} // namespace Tovak
