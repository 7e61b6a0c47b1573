#include "game/combat/projectiles/GrenadeTraits.h"

#include "engine/audio/AudioSource.h"
#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/visual/Particles.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/core/camera/ICameraService.h"

namespace Tovak {

void GrenadeTraits::ShowFlying(Engine::AudioSource* flightSound)
{
    if (onExplosionFeedbacks)
        onExplosionFeedbacks->Stop();
    if (flightSound)
        flightSound->Play();
    for (const auto& particles : flyParticles)
        particles->Play();
    if (representationTransform) {
        representationTransform->SetLocalRotation(Engine::NoRotation);
        representationTransform->SetActive(true);
    }
}

float GrenadeTraits::ShowExplosion(const Engine::Transform& place)
{
    if (explosionSound)
        explosionSound->Play();
    for (const auto& particles : flyParticles)
        particles->Stop();
    if (representationTransform)
        representationTransform->SetActive(false);
    if (auto* camera = ServiceProvider::FindService<ICameraService>()) // a match server has none
        camera->PlayImpulse(place, cameraImpulseIntensity);
    if (!onExplosionFeedbacks)
        return 0;
    onExplosionFeedbacks->Play();
    return onExplosionFeedbacks->TotalDuration();
}

Engine::SceneObject* GrenadeTraits::MakeIndicator() const
{
    if (!showIndicator)
        return nullptr;
    Engine::SceneObject& made = explosionIndicatorPrefab->Instantiate();
    Service<IMasterManagerService>().SetSpawnParentTransformAsParent(made);
    made.SetActive(false);
    made.SetLocalScale({explosionIndicatorRadius, 1, explosionIndicatorRadius});
    return &made;
}

void GrenadeTraits::Describe(Engine::Fields& f)
{
    f("maxFlySpeed", maxFlySpeed)("flyVerticalMovementCurve", flyVerticalMovementCurve);
    f("maxRollSpeed", maxRollSpeed)("maxRollDistance", maxRollDistance)("bounceCurve", bounceCurve);
    f("explosionRange", explosionRange)("grenadeTime", grenadeTime)("timeRange", timeRange);
    f("rangeRange", rangeRange)("showIndicator", showIndicator)("flyParticles", flyParticles);
    f("explosionIndicatorPrefab", explosionIndicatorPrefab);
    f("explosionIndicatorRadius", explosionIndicatorRadius);
    f("explosionIndicatorYOffset", explosionIndicatorYOffset)("onExplosionFeedbacks", onExplosionFeedbacks);
    f("cameraImpulseIntensity", cameraImpulseIntensity)("explosionSound", explosionSound);
    f("flyRotationMin", flyRotationMin)("flyRotationMax", flyRotationMax);
    f("representationTransform", representationTransform);
    f.Check(maxFlySpeed > 0, "maxFlySpeed", "more than 0, or it never lands");
    f.Check(!showIndicator || explosionIndicatorPrefab, "explosionIndicatorPrefab",
            "a template, as it shows an indicator");
}

} // namespace Tovak
