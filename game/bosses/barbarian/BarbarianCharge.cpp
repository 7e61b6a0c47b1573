// The charge: a marked way, a run along it, and a hero who had better not stand there.

#include "engine/animation/Animator.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/navigation/NavAgent.h"
#include "engine/physics/Collider.h"
#include "engine/scene/World.h"
#include "engine/visual/Particles.h"
#include "game/bosses/barbarian/BarbarianBossAttackController.h"
#include "game/bosses/common/ChargeWay.h"
#include "game/campaign/units/PhysicsEventsPublisher.h"
#include "game/combat/targets/DazuAttackable.h"

using namespace Engine;

namespace Tovak {

Routine BarbarianBossAttackController::AttackDash(Ref<IAttackable> target)
{
    StopAgent();
    chargeHitTarget = false;
    const Vec3 start = barbarianTransform->Position();
    const ChargeWay charge =
        ChargeWay::Aim(start, target->transform().Position(), chargeStopLayers, 0, chargeMaxDistance);
    charge.Show(*chargeTargetIndicator, {start.x, chargeTargetIndicatorYOffset, start.z}, 0);
    chargeVFX->Restart();
    animator->SetTrigger("Charge");
    const float yaw = std::abs(YawOf(charge.direction));
    const float speedInversed = yaw > 0 ? chargeChargeTime / yaw : chargeChargeTime;
    lookAtRoutine = StartRoutine(TurnTo(barbarianTransform, charge.direction, speedInversed));
    co_await NextFrame();
    StopTurning(); // one step of it is all: he was coming this way already
    co_await Seconds(chargeChargeTime);

    StartRun();
    Transform& self = GetTransform();
    const float wholeSquared = charge.length * charge.length;
    float speed = 0, left = glm::dot(charge.target - self.Position(), charge.target - self.Position());
    bool isSkidding = false, hasArrived = false;
    while (left >= 0.1f && wholeSquared - left <= chargeMaxDistance * chargeMaxDistance) {
        speed = std::clamp(speed + GetWorld().GetTime().Delta() * chargeAcceleration, 0.0f, chargeSpeed);
        self.SetPosition(
            GetNextStepMovePosition(charge.direction * speed, self.Position(), charge.target, hasArrived));
        left = glm::dot(charge.target - self.Position(), charge.target - self.Position());
        if (!isSkidding && left <= chargeAnimExitDistance * chargeAnimExitDistance) {
            isSkidding = true;
            animator->SetTrigger("ExitCharge");
        }
        if (chargeHitTarget || hasArrived)
            break;
        co_await NextMovingFrame();
    }
    EndRun();
    co_await Seconds(chargeRecoveryTime);
    StartCoolDowns({AttackType::DASH});
    CompleteAttack();
}

void BarbarianBossAttackController::StartRun()
{
    PlayAttackAudio(chargeAttackAudioClip, false);
    physicsEventPublisher->OnTriggerEnterEvent.Add(this,
                                                   &BarbarianBossAttackController::OnBarbarianTriggerEnter);
    chargeCollider->SetEnabled(true);
    barbarianCollider->SetEnabled(false);
}

void BarbarianBossAttackController::EndRun()
{
    animator->SetTrigger("HardExitCharge");
    chargeTargetIndicator->SetActive(false);
    chargeVFX->Stop();
    chargeCollider->SetEnabled(false);
    barbarianCollider->SetEnabled(true);
    physicsEventPublisher->OnTriggerEnterEvent.RemoveAllOf(this);
}

void BarbarianBossAttackController::OnBarbarianTriggerEnter(Collider& other)
{
    auto* hero = dynamic_cast<DazuAttackable*>(other.Find<IAttackable>());
    if (!hero || chargeHitTarget)
        return;
    chargeHitTarget = true;
    physicsEventPublisher->OnTriggerEnterEvent.RemoveAllOf(this);
    DoSpecialDamage(*hero, chargeDamageRange);
    if (onAttackHitFeedback)
        onAttackHitFeedback->Play();
}

} // namespace Tovak
