/*
 * Moves the truck in a straight line, speeding up from rest, until one more step would carry it
 * past the goal. GoToPoint ends the drive before it and starts two routines side by side, one that
 * holds the heading and one that moves the truck. The moving one feeds the speed to the animator,
 * loops the engine's sound and reports the end.
 */
#include "game/bosses/gangster/GangsterBossMovementController.h"

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/content/Fields.h"
#include "engine/math/Flat.h"
#include "engine/scene/World.h"
#include "game/combat/clips/AnimConstants.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<GangsterBossMovementController> registration("GangsterBossMovementController");

// Seen from there, the goal no longer lies ahead.
bool NextStepIsBeyondTarget(Vec3 originalDirection, Vec3 nextPosition, Vec3 targetPosition)
{
    constexpr float Tolerance = 0.9f; // the cosine of some 26 degrees
    // On a straight course the product stays close to 1 and turns to -1 once the goal lies behind.
    return glm::dot(Normalized(Flat(targetPosition - nextPosition)), originalDirection) <= Tolerance;
}

} // namespace

bool GangsterBossMovementController::GoToPoint(Vec3 point, Callback OnReach, Vec3, float)
{
    // Otherwise two drives would pull at the same truck.
    StopMoveRoutine();
    gangsterTransform->SetLocalRotation(NoRotation);
    // Not of length 1, so that it never ends: it holds the truck on its course.
    StartRoutine(LookAtRoutine(Flat(point - GetTransform().Position()), false));
    activeRoutine = StartRoutine(TravelInStraightLine(point, std::move(OnReach)));
    return true;
}

Routine GangsterBossMovementController::TravelInStraightLine(Vec3 targetPoint, Callback OnReach)
{
    OnMovingChanged(true);
    Transform& self = GetTransform();
    const Vec3 direction = Normalized(Flat(targetPoint - self.Position()));
    if (audioSource) {
        audioSource->Stop();
        audioSource->loop = true;
        audioSource->SetClip(walkClip);
        audioSource->Play();
    }
    for (float speed = 0;;) {
        const float seconds = GetWorld().GetTime().Delta();
        speed = std::clamp(speed + walkAcceleration * seconds, 0.0f, walkSpeed);
        const Vec3 next = self.Position() + direction * speed * seconds;
        // Tested before the step is made, so the truck halts a little short: at 6 m/s and 60
        // frames a second, by about 0.1 m at most.
        if (NextStepIsBeyondTarget(direction, next, targetPoint))
            break;
        self.SetPosition(next);
        animator->SetFloat(AnimConstants::VERTICAL_AXIS, speed);
        co_await NextFrame();
    }
    animator->SetFloat(AnimConstants::VERTICAL_AXIS, 0);
    if (audioSource)
        audioSource->Stop();
    // Told before OnReach, which may start the next drive. The other way round, this false would
    // follow that drive's true.
    OnMovingChanged(false);
    if (OnReach)
        OnReach();
}

void GangsterBossMovementController::Describe(Fields& f)
{
    BaseMovementController::Describe(f);
    f("gangsterTransform", gangsterTransform);
}

} // namespace Tovak
