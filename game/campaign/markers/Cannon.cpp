/*
 * Plays the cannon's part in a trip between sub-maps, driven by three events. The start of the
 * walk opens the latch; the start of the flight runs Shoot, which waits, shuts the latch, aims the
 * barrel and fires. Both work through Turn, which adds to a part's current rotation. The start of
 * play ends what is running and restores the rotations taken in OnStart, so OnStart has to come
 * first.
 */
#include "game/campaign/markers/Cannon.h"

#include "engine/audio/AudioSource.h"
#include "engine/audio/Sound.h"
#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "engine/visual/Particles.h"
#include "game/core/IEventAggregator.h"
#include "game/core/audio/IAudioService.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<Cannon> registration("Cannon");

constexpr float LatchAngle = 90; // degrees, shut to open

} // namespace

void Cannon::Describe(Fields& f)
{
    f("barrelTransform", barrelTransform)("latchTransform", latchTransform);
    f("suckInTargetPoint", suckInTargetPoint)("flyoutTargetPoint", flyoutTargetPoint);
    f("flyCurve", flyCurve)("flyTime", flyTime)("maxFlyHeight", maxFlyHeight);
    f("cannonOpenDuration", cannonOpenDuration)("cannonAimDuration", cannonAimDuration);
    f("cannonCloseDelayDuration", cannonCloseDelayDuration);
    f("shouldUseAbsoluteAngleForBarrel", shouldUseAbsoluteAngleForBarrel);
    f("barrelRotateAngle", barrelRotateAngle)("shotVFX", shotVFX)("shotVFXDelay", shotVFXDelay);
    f("onFireClip", onFireClip)("audioSource", audioSource);
    f.Check(flyTime > 0, "flyTime", "more than 0 seconds");
    // Turn does nothing for a duration of 0, so the latch and the barrel would never move.
    f.Check(cannonOpenDuration > 0, "cannonOpenDuration", "more than 0 seconds");
    f.Check(cannonAimDuration > 0, "cannonAimDuration", "more than 0 seconds");
}

void Cannon::OnEnabled()
{
    TrackedWhileEnabled::OnEnabled();
    auto& events = Service<IEventAggregator>();
    events.Subscribe<OnDizAndDazuStartedMovingToCannonEventArgs>(this);
    events.Subscribe<OnDizAndDazuStartedFlyingEventArgs>(this);
    events.Subscribe<OnMapStarPlayEventArgs>(this);
}

void Cannon::OnStart()
{
    initialBarrelRotation = barrelTransform->LocalRotation();
    initialLatchRotation = latchTransform->LocalRotation();
    if (audioSource)
        audioSource->output = Service<IAudioService>().SfxMixerGroup();
}

void Cannon::OnDisabled()
{
    TrackedWhileEnabled::OnDisabled();
    // The aggregator may be gone already, so it is looked up and tested first.
    if (auto* events = ServiceProvider::FindService<IEventAggregator>()) {
        events->Unsubscribe<OnDizAndDazuStartedMovingToCannonEventArgs>(this);
        events->Unsubscribe<OnDizAndDazuStartedFlyingEventArgs>(this);
        events->Unsubscribe<OnMapStarPlayEventArgs>(this);
    }
}

void Cannon::Handler(const void*, const OnDizAndDazuStartedMovingToCannonEventArgs&)
{
    StartRoutine(Turn(latchTransform, LatchAngle, Up, cannonOpenDuration));
}

void Cannon::Handler(const void*, const OnDizAndDazuStartedFlyingEventArgs&)
{
    StartRoutine(Shoot());
}

Routine Cannon::Shoot()
{
    co_await Seconds(cannonCloseDelayDuration);
    // The opposite of the opening turn, so that the two add up to the shut position.
    co_await Turn(latchTransform, -LatchAngle, Up, cannonOpenDuration);
    // The curve's value early in the flight stands for the steepness: 0.25 at 0.05 gives 45
    // degrees.
    const float angle = shouldUseAbsoluteAngleForBarrel ? barrelRotateAngle : flyCurve(0.05f) * 180;
    co_await Turn(barrelTransform, angle, -Right, cannonAimDuration);
    co_await Seconds(shotVFXDelay);
    if (audioSource) {
        audioSource->SetClip(onFireClip);
        audioSource->Play();
    }
    if (shotVFX)
        shotVFX->Play();
}

// The last step takes only what is left, so that the whole turn does not depend on the frames.
Routine Cannon::Turn(Ref<SceneObject> part, float angle, Vec3 axis, float duration)
{
    float timer = 0;
    while (timer < duration) {
        const float delta = GetWorld().GetTime().Delta();
        timer += delta;
        // With 0.6 seconds and 90 degrees, a frame of 0.1 that brings timer to 0.65 overshoots by
        // 0.05, so step is 0.05 and the part turns 7.5 degrees.
        const float step = delta - std::max(timer - duration, 0.0f);
        const Quat turn = glm::angleAxis(glm::radians(step * angle / duration), axis);
        part->SetLocalRotation(part->LocalRotation() * turn);
        co_await NextFrame();
    }
}

// Every sub-map begins with a cannon that is shut and points ahead.
void Cannon::Handler(const void*, const OnMapStarPlayEventArgs&)
{
    // Must come first, since a Turn still under way would go on adding to the restored rotations.
    StopAllRoutines();
    barrelTransform->SetLocalRotation(initialBarrelRotation);
    latchTransform->SetLocalRotation(initialLatchRotation);
    if (shotVFX)
        shotVFX->Stop();
}

} // namespace Tovak
