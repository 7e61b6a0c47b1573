// The charge: a marked way, a run along it, and a hero who had better not stand there.

#include "engine/animation/Animator.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/log/Log.h"
#include "engine/navigation/NavAgent.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/World.h"
#include "engine/visual/GroundMarker.h"
#include "engine/visual/Particles.h"
#include "game/bosses/barbarian/BarbarianBossAttackController.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/maps/MapRoot.h"
#include "game/campaign/maps/SubMapInfo.h"
#include "game/campaign/units/PhysicsEventsPublisher.h"
#include "game/combat/targets/DazuAttackable.h"
#include "game/core/ServiceProvider.h"

using namespace Engine;

namespace Tovak {

namespace {

constexpr float LookAhead = 100;

} // namespace

Routine BarbarianBossAttackController::AttackDash(Ref<IAttackable> target)
{
    StopAgent();
    chargeHitTarget = false;
    const Charge charge = AimCharge(target->transform().Position());
    ShowChargeWay(charge);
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

BarbarianBossAttackController::Charge BarbarianBossAttackController::AimCharge(Vec3 target) const
{
    const Vec3 position = barbarianTransform->Position();
    Charge charge;
    charge.direction = Normalized(Vec3(target.x - position.x, 0, target.z - position.z));
    const RayHit obstacle =
        Physics::Raycast({position.x, 1, position.z}, charge.direction, LookAhead, chargeStopLayers);
    if (obstacle) {
        target = obstacle.point;
        SubMapInfo* const ground =
            ServiceProvider::GetService<IMapsManagerService>().GetCurrentMapRoot().SubMapInfo();
        if (ground && !ground->IsPointWithinMapBoundsRectangle(target))
            target = ground->GetCloserPointToBounds(charge.direction, target);
    } else
        Log::Info("NO HIT KEEPING DIZ AS TARGET!");
    target.y = position.y;
    charge.length = std::min(chargeMaxDistance, Distance(position, target));
    charge.target = position + Normalized(target - position) * charge.length;
    return charge;
}

void BarbarianBossAttackController::ShowChargeWay(const Charge& charge)
{
    const Vec3 position = barbarianTransform->Position();
    chargeTargetIndicator->SetPose({position.x, chargeTargetIndicatorYOffset, position.z},
                                   FromEuler({0, YawOf(charge.direction), 0}));
    const auto* strip = chargeTargetIndicator->FindInChildren<GroundMarker>();
    const float length = strip ? strip->size.y : 1;
    const Vec3 scale = chargeTargetIndicator->LocalScale();
    chargeTargetIndicator->SetLocalScale({scale.x, scale.y, charge.length / length});
    chargeTargetIndicator->SetActive(true);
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
