/*
 * Moves the point the virtual camera looks at: it waits at the start, pans to the hero at a speed
 * read from a curve, then stays on him. Map and tutorial events begin the wait, cut the panning
 * short or stop the movement, while Activate skips the wait and jumps to the hero. The panning
 * damping holds from the start of the wait until the panning ends, then the normal one takes over.
 * The virtual camera must be set before any of this, as it is used untested.
 */
#include "game/core/camera/CameraTarget.h"

#include "engine/scene/World.h"
#include "engine/visual/VirtualCamera.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/core/camera/CameraConfig.h"

#include <algorithm>

namespace Tovak {

namespace {

const Engine::RegisterComponent<CameraTarget> registration("CameraTarget");

constexpr float LongestPanning = 40; // metres; farther away lies another sub-map, with nothing between

// Distances are compared as squares to save the root, so each limit must be squared as well.
float SquaredLength(Engine::Vec3 v)
{
    return glm::dot(v, v);
}

} // namespace

void CameraTarget::OnStart()
{
    auto& events = Service<IEventAggregator>();
    events.Subscribe<OnMapStartEventArgs>(this);
    events.Subscribe<OnCombatTutorialMapStartEventArgs>(this);
    events.Subscribe<OnMapStarPlayEventArgs>(this);
    events.Subscribe<OnCombatTutorialEnableMovementEventArgs>(this);
    events.Subscribe<OnMapAboutToExit>(this);
    events.Subscribe<OnMapReplayEventArgs>(this);
}

void CameraTarget::OnLateUpdate()
{
    if (!isActive || !followTarget)
        return;
    if (!isFocused) {
        if (timer < startFocusDelay) {
            // The delay runs only while the target is active and has someone to follow.
            timer += GetWorld().GetTime().Delta();
            return;
        }
        Focus();
    }
    pos = FollowedPoint(cameraOffset);
    // Focus sets isPanning even where no panning is wanted, so usePanning has to be tested too.
    if (isPanning && usePanning)
        Pan();
    else
        GetTransform().SetPosition(pos); // the virtual camera's damping smooths the view
}

void CameraTarget::Focus()
{
    isFocused = isPanning = true;
    if (!usePanning)
        return virtualCamera->SetDamping(cameraDamping);
    // The squared distance at the start is what Pan measures its progress against.
    totalSqrDistance = SquaredLength(FollowedPoint({}) - GetTransform().Position());
    // Beyond 40 metres, 1600 squared, the target jumps and the panning ends before its first step.
    if (totalSqrDistance > LongestPanning * LongestPanning) {
        TeleportCameraAndTarget(FollowedPoint({}));
        EndPanning();
    }
}

void CameraTarget::Pan()
{
    const Engine::Vec3 way = pos - GetTransform().Position();
    const float sqrDistance = SquaredLength(way);
    // The target stays put in this frame; the next one places it on the followed point, and the
    // damping smooths that last stretch.
    if (sqrDistance <= endPanningDistance * endPanningDistance) {
        EndPanning();
        return;
    }
    // Progress follows squared distance: after starting 20 metres away, 10 metres left gives 1 -
    // 100 / 400 = 0.75, not 0.5. It drops below 0 if the hero gets farther away than at the start.
    const float progress = 1 - sqrDistance / totalSqrDistance;
    const float speed = panningCurveSpeed(progress) * targetFollowSpeed;
    // At 15 metres per second and a curve value of 1, a frame of 1/60 second moves the target 0.25
    // metres.
    GetTransform().SetPosition(GetTransform().Position() +
                               Engine::Normalized(way) * (speed * GetWorld().GetTime().Delta()));
}

void CameraTarget::EndPanning()
{
    virtualCamera->SetDamping(cameraDamping);
    isPanning = false;
}

Engine::Vec3 CameraTarget::FollowedPoint(Engine::Vec3 offset) const
{
    Engine::Vec3 point = followTarget->Position();
    // How far the point lies outside the middle band, with its sign, and 0 inside it: with
    // leanFrom.x = 5, x = 8 gives 3 and x = -8 gives -3. The limit must not be negative, since
    // clamp needs its bounds in order.
    const float aside = point.x - std::clamp(point.x, -leanFrom.x, leanFrom.x);
    const float north = std::max(point.z - leanFrom.y, 0.0f);
    // With leanToMiddle = 0.5, the 3 metres aside pull x back by 1.5, from 8 to 6.5.
    point += offset - leanToMiddle * Engine::Vec3(aside, 0, north);
    // Comes last, so that it overrides the height of both the hero and the offset.
    if (muteY)
        point.y = 0;
    return point;
}

void CameraTarget::SetVirtualCamera(Engine::VirtualCamera& camera)
{
    virtualCamera = camera;
}

void CameraTarget::Init(Engine::SceneObject& target)
{
    followTarget = target;
}

void CameraTarget::Activate(bool activate)
{
    isActive = activate;
    if (activate) {
        // Skips the start delay, which would otherwise hold the target still.
        isFocused = true;
        if (followTarget)
            TeleportCameraAndTarget(FollowedPoint({}));
    }
    EnableBossCameraOffset(false);
}

void CameraTarget::EnableBossCameraOffset(bool enable)
{
    cameraOffset = enable ? cameraBossOffset : Engine::Vec3(0);
}

void CameraTarget::TeleportCameraAndTarget(Engine::Vec3 position)
{
    const Engine::Vec3 before = GetTransform().Position();
    GetTransform().SetPosition(position);
    // The virtual camera is given the shift, not the new place, so the old position has to be read
    // before it is overwritten.
    virtualCamera->OnTargetMoved(&Object(), position - before);
}

void CameraTarget::UpdateFromConfig(const CameraConfig& config)
{
    cameraDamping = config.CameraDamping;
    cameraPanDamping = config.CameraPanDamping;
    startFocusDelay = config.StartFocusDelay;
    muteY = config.MuteY;
    endPanningFromEvent = config.EndPanningFromEvent;
    endPanningDistance = config.EndPanningDistance;
    panningCurveSpeed = config.panningSpeedCurve;
    usePanning = config.UseStartPanning;
    targetFollowSpeed = config.CameraTargetPanSpeed;
    // An offset already switched on keeps its old value until EnableBossCameraOffset is called
    // again, because cameraOffset is a copy.
    cameraBossOffset = config.CameraOffsetBossMap;
    leanToMiddle = config.LeanToMiddle;
    leanFrom = config.LeanFrom;
}

void CameraTarget::WaitAtStart()
{
    // The target itself isn't moved here, so the view rests wherever it stands until the delay is
    // over.
    virtualCamera->SetDamping(cameraPanDamping);
    isFocused = false;
    isActive = true;
    timer = 0;
}

void CameraTarget::Handler(const void*, const OnMapStartEventArgs&)
{
    WaitAtStart();
}

void CameraTarget::Handler(const void*, const OnCombatTutorialMapStartEventArgs&)
{
    WaitAtStart();
}

void CameraTarget::Handler(const void*, const OnMapStarPlayEventArgs&)
{
    // Otherwise the panning runs on until the target is within endPanningDistance.
    if (endPanningFromEvent)
        EndPanning();
    EnableBossCameraOffset(false);
}

void CameraTarget::Handler(const void*, const OnCombatTutorialEnableMovementEventArgs&)
{
    if (endPanningFromEvent)
        EndPanning();
}

void CameraTarget::Handler(const void*, const OnMapAboutToExit&)
{
    isActive = false;
    EnableBossCameraOffset(false);
}

void CameraTarget::Handler(const void*, const OnMapReplayEventArgs&)
{
    isActive = false;
}

} // namespace Tovak
