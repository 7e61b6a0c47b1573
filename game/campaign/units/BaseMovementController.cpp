/*
 * Walks a unit over the navigation mesh with one routine at a time. GoToPoint drops an earlier
 * walk, brings the agent back onto the mesh and starts GoToRoutine, which waits for a path,
 * follows it, crosses links by hand, turns the unit and calls back. Arrival and timeout both empty
 * activeRoutine before the callback, so that the callback may order a new walk. Speeds are the
 * defaults times a factor, and the animator's vertical axis links the movement to the animation
 * and the step sounds.
 */
#include "game/campaign/units/BaseMovementController.h"

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/Sound.h"
#include "engine/content/Fields.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/scene/World.h"
#include "game/combat/clips/AnimConstants.h"
#include "game/core/AnimEventPublisher.h"
#include "game/items/bonuses/IBonusManager.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<BaseMovementController> registration("BaseMovementController");
constexpr NameHash VerticalAxis = AnimConstants::VERTICAL_AXIS, Locomotion = AnimConstants::LOCOMOTION;

} // namespace

AreaMask BaseMovementController::WalkableMask()
{
    // One bit stands for one area: number 3 gives a mask of 8. The area is looked up by name on
    // the first call only.
    static const AreaMask mask = AreaMask{1} << (Navigation::AreaNumber("Walkable") % 32);
    return mask;
}

void BaseMovementController::Describe(Fields& f)
{
    f("walkSpeedDefault", walkSpeedDefault)("walkAccelerationDefault", walkAccelerationDefault);
    f("walkAngularSpeedDefault", walkAngularSpeedDefault)("aimSpeedInversedDefault", aimSpeedInversedDefault);
    f("overrideLocomotionAudio", overrideLocomotionAudio)("idleClip", idleClip)("walkClip", walkClip);
    f("audioSource", audioSource)("modifyAccelerationForSharpTurns", modifyAccelerationForSharpTurns);
    f("sharpTurnThresshold", sharpTurnThresshold)("sharpTurnAcceleration", sharpTurnAcceleration);
    // LookAtRoutine divides by this value, so zero must not get through.
    f.Check(aimSpeedInversedDefault > 0, "aimSpeedInversedDefault", "seconds above 0");
}

void BaseMovementController::OnCreated()
{
    agent = FindInChildren<NavAgent>();
    animator = FindInChildren<Animator>();
    bonusManager = Find<IBonusManager>();
    // Starts at the plain defaults; bonuses come in later through Activate or OnBonusUpdated.
    UpdateSpeeds(0);
}

void BaseMovementController::OnEnabled()
{
    if (AnimEventPublisher* locomotion =
            animator ? AnimEventPublisher::Find(*animator, "Locomotion") : nullptr) {
        locomotion->OnExitAction.Add(this, &BaseMovementController::OnLocomotionExit);
        locomotion->OnUpdateAction.Add(this, &BaseMovementController::OnLocomotionUpdate);
    }
    if (bonusManager)
        bonusManager->OnBonusUpdated().Add(this, &BaseMovementController::OnBonusUpdated);
}

void BaseMovementController::OnDisabled()
{
    if (AnimEventPublisher* locomotion =
            animator ? AnimEventPublisher::Find(*animator, "Locomotion") : nullptr) {
        locomotion->OnExitAction.Remove(this, &BaseMovementController::OnLocomotionExit);
        locomotion->OnUpdateAction.Remove(this, &BaseMovementController::OnLocomotionUpdate);
    }
    if (bonusManager)
        bonusManager->OnBonusUpdated().Remove(this, &BaseMovementController::OnBonusUpdated);
}

bool BaseMovementController::GoToPoint(Vec3 point, Callback OnReach, Vec3 lookAtDirection,
                                       float wrapAfterSecs)
{
    // OnDeath disables the agent, and a disabled one is never on the mesh, so this has to precede
    // the mesh test below.
    agent->SetEnabled(true);
    if (activeRoutine.IsRunning()) {
        activeRoutine.Stop();
        agent->SetDestination(GetTransform().Position());
        agent->SetStopped(true);
    }
    if (!agent->IsOnMesh())
        ReturnToMesh();
    activeRoutine = StartRoutine(GoToRoutine(point, std::move(OnReach), lookAtDirection, wrapAfterSecs));
    return true;
}

bool BaseMovementController::UpdateDestinationPoint(Vec3 point, Callback OnReach, Vec3 lookAtDirection)
{
    if (activeRoutine.IsRunning()) {
        // Only the agent learns the new point. The running routine keeps its look direction and
        // time limit too, and the ones passed here go unused.
        agent->SetDestination(point);
        return true;
    }
    GoToPoint(point, std::move(OnReach), lookAtDirection);
    return false;
}

// Tries three ways in order: the hit of a ray cast just below the unit, a warp on the spot, then a
// sampled position within 6 metres. If none works, the agent stays off the mesh.
void BaseMovementController::ReturnToMesh()
{
    const Vec3 position = GetTransform().Position();
    NavHit hit;
    if (Navigation::Raycast(position, position - Up, hit, WalkableMask()))
        agent->Warp(hit.position);
    else if (!agent->Warp(position) &&
             Navigation::Sample(position, SamplePositionMaxDistance, hit, WalkableMask()))
        agent->Warp(hit.position);
}

// It always lasts a frame at least: whoever sent the unit is done with its own step when it arrives.
Routine BaseMovementController::GoToRoutine(Vec3 point, Callback OnReach, Vec3 lookAtDirection,
                                            float wrapAfterSecs)
{
    float timer = 0;
    // Each call adds a frame's time, so call it once after each awaited frame. With a limit of 2
    // and frames of 0.5 seconds, the fourth call ends the walk. Frames spent crossing a link
    // aren't counted.
    const auto hasTimedOut = [this, &timer, &OnReach, wrapAfterSecs] {
        timer += GetWorld().GetTime().Delta();
        return wrapAfterSecs > 0 && CheckWrapTimer(timer, wrapAfterSecs, OnReach);
    };
    const auto isWithoutWay = [this, point] { // nowhere to go from is not a reason to wait
        NavPath path;
        return agent->IsOnMesh() &&
               !Navigation::CalculatePath(agent->NextPosition(), point, WalkableMask(), path);
    };
    agent->SetDestination(point);
    agent->SetStopped(false);
    // On the mesh, the unit waits here until a path is found and ready, for good if there is no
    // time limit. Off the mesh, it leaves after one frame, skips the walking loop as well, and
    // still turns and calls back.
    do {
        co_await NextFrame();
        if (hasTimedOut())
            co_return;
    } while (isWithoutWay() || (agent->IsOnMesh() && agent->IsPathPending()));

    agent->SetVelocity(Vec3(0));
    const float normalAcceleration = agent->Acceleration();
    while (agent->IsOnMesh() && !AgentReachDestinationSimpplified(0.1f)) {
        SetVerticalAxis(Length(agent->Velocity()));
        if (modifyAccelerationForSharpTurns) {
            const Vec3 way = agent->SteeringTarget() - GetTransform().Position();
            // With the default values, a next corner 120 degrees off the unit's heading gets an
            // acceleration of 60, while one at 45 degrees keeps the normal 30.
            const bool isSharp = AngleBetween(GetTransform().Forward(), way) > sharpTurnThresshold;
            agent->SetAcceleration(isSharp ? sharpTurnAcceleration : normalAcceleration);
        }
        if (agent->CurrentLink()) {
            const Vec3 destination = agent->Destination(); // which may have moved on from the point
            co_await MoveAcrossNavMeshLink();
            // The crossing aimed the agent at the unit's own position in each frame, so the real
            // goal must be set again.
            agent->SetDestination(destination);
            co_await NextFrame();
        }
        if (!agent->HasPath() && !agent->IsPathPending()) {
            // The path was lost: the unit shows itself standing while it waits for a way, and the
            // time limit runs on.
            SetVerticalAxis(0);
            while (isWithoutWay()) {
                co_await NextFrame();
                if (hasTimedOut())
                    co_return;
            }
            agent->SetDestination(point);
        }
        co_await NextFrame();
        if (hasTimedOut())
            co_return;
    }
    // The last corner may have left the sharp-turn value in the agent.
    if (modifyAccelerationForSharpTurns)
        agent->SetAcceleration(normalAcceleration);
    SetVerticalAxis(0.1f);
    // Compares the squared length, so a direction shorter than 0.00001 counts as none; a rotation
    // can't be built from it.
    if (glm::dot(lookAtDirection, lookAtDirection) >= 1e-10f)
        co_await LookAtRoutine(lookAtDirection, false);
    SetVerticalAxis(0);
    // Must come before the callback: a GoToPoint from there would otherwise find this routine
    // running and stop it. The agent is halted first too, so that the halt can't hit the new walk.
    activeRoutine = {};
    StopAgent();
    if (OnReach)
        OnReach();
}

bool BaseMovementController::AgentReachDestinationSimpplified(float thresshold) const
{
    // Measures straight to the path's last corner, not along the path. No corners means not
    // arrived. Squares are compared: at a threshold of 0.1, a gap of 0.3 gives 0.09 against 0.01.
    const auto& corners = agent->Path().corners;
    if (corners.empty())
        return false;
    const Vec3 left = corners.back() - GetTransform().Position();
    return glm::dot(left, left) <= thresshold * thresshold;
}

bool BaseMovementController::CheckWrapTimer(float timer, float wrapAfterSecs, const Callback& OnReached)
{
    // True tells the routine to return at once. The ending is that of an arrival, without the
    // final turn.
    if (timer < wrapAfterSecs)
        return false;
    SetVerticalAxis(0);
    activeRoutine = {};
    StopAgent();
    if (OnReached)
        OnReached();
    return true;
}

void BaseMovementController::StopMoveRoutine()
{
    SetVerticalAxis(0);
    activeRoutine = {};
    StopAllRoutines();
    // A crossing that was cut short never reaches its own closing lines, so the agent's rotation
    // is handed back here. The flag is set only by a crossing, which needs an agent, hence no null
    // test.
    if (std::exchange(isMovingAcrossNavMeshLink, false)) {
        agent->SetSpeed(walkSpeed);
        agent->SetUpdatesRotation(true);
    }
    if (agent) {
        agent->SetVelocity(Vec3(0));
        StopAgent();
    }
}

void BaseMovementController::StopAgent()
{
    if (agent->IsOnMesh()) // which it never is while it is disabled
        agent->SetStopped(true);
}

Routine BaseMovementController::LookAtRoutine(Vec3 direction, bool rotateLocal)
{
    Transform& transform = GetTransform();
    const Quat target = LookRotation(direction);
    // For directions of length 1, a gap of 0.1 is about 6 degrees; the LookAt at the end closes
    // the rest.
    const auto isTurned = [&transform, direction] {
        const Vec3 forward = transform.Forward();
        return Distance(direction, Vec3(forward.x, 0, forward.z)) <= 0.1f;
    };
    for (float t = 0; !isTurned();) {
        co_await NextFrame();
        t += GetWorld().GetTime().Delta() / aimSpeedInversedDefault;
        // Blends from the current rotation, not the first one, so the turn speeds up. With 0.5
        // seconds and frames of 0.1, t is 0.2 and then 0.4, leaving roughly 0.8 * 0.6 = 0.48 of
        // the turn; at t = 1 it is complete.
        const Quat turned = NormalizedLerp(transform.Rotation(), target, Clamp01(t));
        rotateLocal ? transform.SetLocalRotation(turned) : transform.SetRotation(turned);
    }
    transform.LookAt(transform.Position() + direction);
}

Routine BaseMovementController::MoveAcrossNavMeshLink()
{
    const auto link = agent->CurrentLink();
    if (!link)
        co_return;
    isMovingAcrossNavMeshLink = true;
    agent->SetUpdatesRotation(false);
    Transform& transform = GetTransform();
    // The link's end lies on the mesh, while the transform stands higher by the agent's base
    // offset.
    const Vec3 start = transform.Position(), end = link->end + Up * agent->BaseOffset();
    // The share of the link covered per second: speed 3.5 over 7 metres gives 0.5, so two seconds.
    // The lower bound keeps a link of no length from dividing by zero.
    const float step = agent->Speed() / std::max(Distance(start, end), 0.01f);
    for (float t = 0; t < 1; t += step * GetWorld().GetTime().Delta()) {
        SetVerticalAxis(agent->Speed());
        // Looks at the end from its own height, so the unit doesn't tilt on a sloping link.
        transform.LookAt({end.x, transform.Position().y, end.z});
        transform.SetPosition(Lerp(start, end, t));
        agent->SetDestination(transform.Position());
        co_await NextFrame();
    }
    // The loop may stop short, say after drawing t = 0.95, so the end is set exactly before the
    // link is completed.
    transform.SetPosition(end);
    agent->SetUpdatesRotation(true);
    agent->CompleteLink();
    isMovingAcrossNavMeshLink = false;
}

void BaseMovementController::UpdateSpeeds(float percentage)
{
    SetSpeeds(1 + percentage);
}

void BaseMovementController::ChangeSpeeds(float percentage)
{
    // Here the value is the whole factor: 0.2 turns a default of 3.5 into 0.7, where
    // UpdateSpeeds(0.2) makes it 4.2.
    SetSpeeds(percentage);
}

void BaseMovementController::SetSpeeds(float factor)
{
    // A penalty beyond 100 percent ends at a standstill instead of a negative speed. The turning
    // speed ignores the factor.
    walkSpeed = std::max(factor * walkSpeedDefault, 0.0f);
    walkAcceleration = std::max(factor * walkAccelerationDefault, 0.0f);
    walkAngularSpeed = walkAngularSpeedDefault;
    UpdateAgentSpeeds(walkSpeed, walkAcceleration, walkAngularSpeed);
}

void BaseMovementController::UpdateAgentSpeeds(float speed, float acceleration, float angularSpeed)
{
    if (!agent)
        return;
    agent->SetSpeed(speed);
    agent->SetAcceleration(acceleration);
    agent->SetAngularSpeed(angularSpeed);
}

void BaseMovementController::_Reset()
{
    StopMoveRoutine();
    SetSpeeds(1);
    if (auto* obstacle = Find<NavObstacle>())
        obstacle->SetEnabled(false);
    if (audioSource) {
        audioSource->Stop();
        // Undoes the switching off in OnDeath; the agent itself comes back with the next
        // GoToPoint.
        audioSource->SetEnabled(true);
    }
    if (animator && Object().IsActive() && animator->IsEnabled())
        animator->Play(Locomotion);
}

void BaseMovementController::Activate(bool value)
{
    SetEnabled(value);
    if (audioSource)
        audioSource->Stop();
    // Bonus changes aren't heard while the component is disabled, so the current value is fetched
    // anew.
    if (value)
        UpdateSpeeds(bonusManager ? bonusManager->GetBonus(BonusType::SPEED) : 0);
    // Runs for either value, so order a walk after Activate(true), not before.
    StopAllRoutines();
}

void BaseMovementController::OnDeath()
{
    if (audioSource) {
        audioSource->Stop();
        audioSource->SetEnabled(false);
    }
    if (agent)
        agent->SetEnabled(false);
}

void BaseMovementController::OnBonusUpdated(const BonusContainer& bonusContainer)
{
    UpdateSpeeds(bonusContainer.runBonusPerc);
}

// The steps begin one frame after the walk: that frame only ends the standing.
void BaseMovementController::OnLocomotionUpdate()
{
    if (overrideLocomotionAudio || !IsActiveAndEnabled() || !agent || !audioSource)
        return;
    const Vec3 velocity = agent->Velocity();
    // The limit is on the squared speed, so it means about 0.45 metres per second. isWalk is true
    // while the unit stands and makes each clip start only on a change; it begins false, so the
    // first standing frame starts the idle clip.
    if (glm::dot(velocity, velocity) <= 0.2f) {
        if (!std::exchange(isWalk, true)) // set while it stands
            audioSource->KeepPlaying(idleClip);
    } else if (animator->GetFloat(VerticalAxis) >= 0.2f && !std::exchange(isWalk, false))
        audioSource->KeepPlaying(walkClip);
}

void BaseMovementController::OnLocomotionExit()
{
    if (!overrideLocomotionAudio && audioSource)
        audioSource->Stop();
}

void BaseMovementController::PlayIdleClip()
{
    // Unlike OnLocomotionUpdate, this doesn't ask overrideLocomotionAudio.
    if (!audioSource)
        return;
    audioSource->Stop();
    audioSource->loop = true;
    audioSource->SetClip(idleClip);
    audioSource->Play();
}

void BaseMovementController::StopIdleClip()
{
    if (audioSource)
        audioSource->Stop();
}

void BaseMovementController::SetVerticalAxis(float value)
{
    // A unit without an animator still walks; it just shows nothing.
    if (animator)
        animator->SetFloat(VerticalAxis, value);
}

} // namespace Tovak
