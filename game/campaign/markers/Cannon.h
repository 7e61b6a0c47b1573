#pragma once

#include "engine/animation/Curve.h"
#include "game/campaign/markers/Tracked.h"
#include "game/core/ISubscriber.h"
#include "game/core/events/MapEvents.h"

namespace Engine {
class AudioSource;
class Particles;
class Sound;
} // namespace Engine

namespace Tovak {

// Stands at the end of a sub-map and shoots hero and companion to the next. They fly by themselves,
// by the figures below; the cannon only opens, closes, aims and fires along with them.
class Cannon : public TrackedWhileEnabled<Cannon>,
               public ISubscriber<OnDizAndDazuStartedMovingToCannonEventArgs>,
               public ISubscriber<OnDizAndDazuStartedFlyingEventArgs>,
               public ISubscriber<OnMapStarPlayEventArgs>
{
public:
    void OnEnabled() override;
    void OnStart() override;
    void OnDisabled() override;
    void Describe(Engine::Fields& fields) override;

    Engine::SceneObject& SuckInTargetPoint() const { return *suckInTargetPoint; }
    Engine::SceneObject& FlyoutTargetPoint() const { return *flyoutTargetPoint; }
    const Engine::Curve& FlyCurve() const { return flyCurve; } // height over time, both 0 to 1
    float FlyTime() const { return flyTime; }
    float MaxFlyHeight() const { return maxFlyHeight; }
    float CannonOpenDuration() const { return cannonOpenDuration; }
    float CannonAimDuration() const { return cannonAimDuration; }
    float CannonCloseDelayDuration() const { return cannonCloseDelayDuration; }

    void Handler(const void* sender, const OnDizAndDazuStartedMovingToCannonEventArgs& e) override;
    void Handler(const void* sender, const OnDizAndDazuStartedFlyingEventArgs& e) override;
    void Handler(const void* sender, const OnMapStarPlayEventArgs& e) override;

private:
    Engine::Routine Shoot();
    Engine::Routine Turn(Engine::Ref<Engine::SceneObject> part, float angle, Engine::Vec3 axis,
                         float duration);

    Engine::Ref<Engine::SceneObject> barrelTransform, latchTransform, suckInTargetPoint, flyoutTargetPoint;
    Engine::Curve flyCurve;
    float flyTime = 2.5f;
    float maxFlyHeight = 22;
    float cannonOpenDuration = 0.6f, cannonAimDuration = 1, cannonCloseDelayDuration = 0.1f;
    bool shouldUseAbsoluteAngleForBarrel = true; // otherwise it points along the curve
    float barrelRotateAngle = 0;                 // degrees
    float shotVFXDelay = 0;
    Engine::Ref<Engine::Particles> shotVFX;
    std::shared_ptr<Engine::Sound> onFireClip;
    Engine::Ref<Engine::AudioSource> audioSource;
    Engine::Quat initialBarrelRotation = Engine::NoRotation, initialLatchRotation = Engine::NoRotation;
};

} // namespace Tovak
