/*
 * Holds the follow point's settings, its state and the handlers that change it. The handlers and
 * setters mostly prepare flags, damping and offsets, and OnLateUpdate acts on them: isActive lets
 * it run at all, isFocused ends the wait, and isPanning with usePanning chooses between gliding
 * and standing on the followed point. Only a teleport moves the target outside that update.
 */
#pragma once

#include "engine/animation/Curve.h"
#include "engine/scene/Component.h"
#include "game/core/ISubscriber.h"
#include "game/core/events/MapEvents.h"
#include "game/core/events/TutorialEvents.h"

namespace Engine {
class VirtualCamera;
}

namespace Tovak {

class CameraConfig;

// What the follow camera looks at: first the map's start point, then on its way to the hero, then
// the hero himself.
class CameraTarget : public Engine::Component,
                     public ISubscriber<OnMapStartEventArgs>,
                     public ISubscriber<OnCombatTutorialMapStartEventArgs>,
                     public ISubscriber<OnMapStarPlayEventArgs>,
                     public ISubscriber<OnCombatTutorialEnableMovementEventArgs>,
                     public ISubscriber<OnMapAboutToExit>,
                     public ISubscriber<OnMapReplayEventArgs>
{
public:
    void OnStart() override;
    void OnLateUpdate() override;

    void SetVirtualCamera(Engine::VirtualCamera& camera);
    // Only stores whom to follow; the position changes with a later update or Activate.
    void Init(Engine::SceneObject& followTarget);
    Engine::SceneObject* FollowTarget() const { return followTarget.Get(); } // whom the player steers
    void Activate(bool activate); // at once at the hero, or standing still
    // Takes the offset from the configuration read last, so UpdateFromConfig has to come first.
    void EnableBossCameraOffset(bool enable);
    void TeleportCameraAndTarget(Engine::Vec3 position);
    void UpdateFromConfig(const CameraConfig& config);

    void Handler(const void* sender, const OnMapStartEventArgs& e) override;
    void Handler(const void* sender, const OnCombatTutorialMapStartEventArgs& e) override;
    void Handler(const void* sender, const OnMapStarPlayEventArgs& e) override;
    void Handler(const void* sender, const OnCombatTutorialEnableMovementEventArgs& e) override;
    void Handler(const void* sender, const OnMapAboutToExit& e) override;
    void Handler(const void* sender, const OnMapReplayEventArgs& e) override;

private:
    void WaitAtStart();
    // Ends the wait and settles whether to pan, to jump or to follow at once.
    void Focus();
    void Pan();
    void EndPanning();
    // Needs a follow target; the callers test for one first.
    Engine::Vec3 FollowedPoint(Engine::Vec3 offset) const;

    Engine::Ref<Engine::VirtualCamera> virtualCamera;
    // While it is empty, OnLateUpdate does nothing and the start delay doesn't run.
    Engine::Ref<Engine::SceneObject> followTarget;

    // From the map's configuration
    float cameraDamping = 0.5f, cameraPanDamping = 0, startFocusDelay = 0;
    bool muteY = false, usePanning = false, endPanningFromEvent = false;
    float targetFollowSpeed = 0, endPanningDistance = 0.5f;
    Engine::Curve panningCurveSpeed;
    Engine::Vec3 cameraBossOffset{0};
    float leanToMiddle = 0;
    Engine::Vec2 leanFrom{0};

    // pos is worked out anew in each following frame before Pan reads it; cameraOffset is zero or
    // a copy of cameraBossOffset.
    Engine::Vec3 pos{0}, cameraOffset{0};
    float timer = 0;
    // In square metres, like the distance Pan divides by it.
    float totalSqrDistance = 0; // when the panning began
    bool isActive = false, isFocused = false, isPanning = false;
};

} // namespace Tovak
