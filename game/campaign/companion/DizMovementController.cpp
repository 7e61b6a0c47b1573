/*
 * Walks, runs and turns the dog on top of BaseMovementController and chooses the sound of his
 * paws. The states call GoToPoint or GoToProp, which set speeds and animator flags before the base
 * class makes the move; StopMoveRoutine puts the speeds and the run flag back. The locomotion
 * callbacks compare his pace with a small threshold and swap between walking and idle clips, as
 * long as IsHeard allows it.
 */
#include "game/campaign/companion/DizMovementController.h"

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/Sound.h"
#include "engine/content/Fields.h"
#include "engine/navigation/NavAgent.h"
#include "engine/scene/World.h"
#include "game/campaign/markers/IProp.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<DizMovementController> registration("DizMovementController");
constexpr NameHash Run = "Run", Cry = "Cry";

} // namespace

void DizMovementController::Describe(Fields& f)
{
    BaseMovementController::Describe(f);
    f("runPercentage", runPercentage)("turnToSitSpeedInversed", turnToSitSpeedInversed);
    // LookAtRoutine divides by this value, so 0 is refused.
    f.Check(turnToSitSpeedInversed > 0, "turnToSitSpeedInversed", "seconds above 0");
}

void DizMovementController::SetDefaultSpeeds()
{
    UpdateAgentSpeeds(walkSpeedDefault, walkAccelerationDefault, walkAngularSpeedDefault);
}

bool DizMovementController::GoToPoint(Vec3 point, Callback OnReach, Vec3 lookAtDirection, bool isRun,
                                      float wrapAfterSecs)
{
    animator->SetBool(Run, isRun);
    if (isRun) {
        UpdateAgentSpeeds(walkSpeedDefault * runPercentage, walkAccelerationDefault * runPercentage,
                          walkAngularSpeedDefault);
        OnReach = [this, arrived = std::move(OnReach)] {
            if (arrived)
                arrived();
            SetDefaultSpeeds();
        };
    } else
        UpdateAgentSpeeds(walkSpeedDefault, walkAcceleration, walkAngularSpeed);
    return GoToPoint(point, std::move(OnReach), lookAtDirection, wrapAfterSecs);
}

void DizMovementController::GoToProp(IProp& prop, bool isRun, Callback OnReach, bool isCrying,
                                     float wrapAfterSecs)
{
    animator->SetBool(Cry, isCrying);
    GoToPoint(prop.GetWorldPosition(), std::move(OnReach),
              prop.NeedDirectionToInteract() ? prop.LookAtDirectionToInteract() : Vec3(0), isRun,
              wrapAfterSecs);
}

void DizMovementController::StopMoveRoutine()
{
    BaseMovementController::StopMoveRoutine();
    // A run cut short may not reach its wrapped callback, so the flag and the speeds are put back
    // here too.
    animator->SetBool(Run, false);
    SetDefaultSpeeds();
}

void DizMovementController::_Reset()
{
    animator->SetBool("Sit", false);
    BaseMovementController::_Reset();
    PlayAudio = true;
}

Routine DizMovementController::LookAtRoutine(Vec3 direction, bool rotateLocal)
{
    Transform& transform = GetTransform();
    const Quat target = LookRotation(direction);
    // Each frame blends from the current rotation, not the first, so the turn gains on a straight
    // blend: with frames of 0.1 s and 0.4 s to turn, t is 0.25, then 0.5, which covers about 62%
    // of the angle instead of half.
    for (float t = 0; Distance(direction, transform.Forward()) > 0.01f;) {
        co_await NextFrame();
        t += GetWorld().GetTime().Delta() / turnToSitSpeedInversed;
        if (rotateLocal)
            transform.SetLocalRotation(NormalizedLerp(transform.LocalRotation(), target, Clamp01(t)));
        else
            transform.SetRotation(NormalizedLerp(transform.Rotation(), target, Clamp01(t)));
    }
    transform.LookAt(transform.Position() + direction);
}

float DizMovementController::Pace() const
{
    // Squared, so the 0.001 it is compared with means a speed of about 0.03.
    return glm::dot(agent->Velocity(), agent->Velocity());
}

void DizMovementController::OnLocomotionEnter(float)
{
    if (!IsHeard())
        return;
    audioSource->Stop();
    isWalk = Pace() > 0.001f;
    audioSource->SetClip(isWalk ? walkClip : idleClip);
    audioSource->Play();
}

void DizMovementController::OnLocomotionUpdate()
{
    // Entering again stores the new isWalk, so the clip restarts once per change and not on each
    // update.
    if (IsHeard() && isWalk != (Pace() > 0.001f))
        OnLocomotionEnter(0);
}

void DizMovementController::OnLocomotionExit()
{
    if (IsHeard())
        BaseMovementController::OnLocomotionExit();
}

} // namespace Tovak
