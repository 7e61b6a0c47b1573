#pragma once

#include "engine/scene/Component.h"
#include "game/core/ISubscriber.h"
#include "game/core/events/MapEvents.h"

namespace Tovak {

// A follow camera that needs no service: glides after its target at its own height, and shakes its
// first child, the lens.
class CameraController : public Engine::Component, public ISubscriber<OnMapStartEventArgs>
{
public:
    Engine::Ref<Engine::SceneObject> targetTransform;
    Engine::Vec3 positionOffset{0};
    float maxMoveSpeed = 50;    // metres per second
    float respondDelay = 0.3f;  // about the seconds to catch up
    float shakePower = 0.5f;    // metres
    float shakeDuration = 0.4f; // seconds

    void OnCreated() override;
    void OnStart() override;
    void OnLateUpdate() override;
    void Describe(Engine::Fields& fields) override;
    // Back to where it was made.
    void Handler(const void* sender, const OnMapStartEventArgs& e) override;

    void Init(Engine::SceneObject& target);
    void SetTarget(Engine::SceneObject& target);
    void Shake();

private:
    void Follow(float seconds);
    void ShakeLens(float seconds);
    Engine::Vec3 FollowedPoint() const;

    Engine::Vec3 followedPoint{0}, startPosition{0}, velocity{0};
    float shakeTimer = 0, currentShakePower = 0;
};

} // namespace Tovak
