/*
 * Flies a pooled rocket along a curve and lets it explode once, at the end of its way or at the
 * first touch. Fire readies the rocket and starts Fly; Fly's end and OnTriggerEnter both lead to
 * Explode, and hitTarget keeps a touch from setting it off again. After the blast the hidden
 * rocket waits for its effects, then goes back to the pool.
 */
#include "game/bosses/gangster/GangsterRocketController.h"

#include "engine/audio/AudioSource.h"
#include "engine/audio/Sound.h"
#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/math/Flat.h"
#include "engine/scene/World.h"
#include "engine/visual/Particles.h"
#include "game/bosses/common/SimpleSpline.h"
#include "game/combat/aim/RocketTargetIndicator.h"
#include "game/combat/projectiles/Blast.h"
#include "game/core/ServiceProvider.h"
#include "game/core/audio/IAudioService.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<GangsterRocketController> registration("GangsterRocketController");

} // namespace

void GangsterRocketController::Init(std::function<void(ISpawnable&)> Release)
{
    ReleaseToPool = std::move(Release);
    // Kept because Fire takes the rocket out of its parent and then has to restore its own size.
    originalScale = Object().LocalScale();
    audioSource = Find<AudioSource>();
    if (audioSource)
        audioSource->output = Service<IAudioService>().SfxMixerGroup();
    // How long the rocket waits after its blast. The sound's length goes before that of the
    // particles, and with neither it stays 0.
    if (audioSource && audioSource->Clip())
        explosionDuration = static_cast<float>(audioSource->Clip()->Seconds());
    else if (explosionParticles)
        explosionDuration = explosionParticles->duration;
}

void GangsterRocketController::Fire(Vec3 endPoint, Vec3 startPoint, float blastRange,
                                    WeaponController::OnHit OnHit, RocketTargetIndicator* indicator)
{
    range = blastRange;
    OnAttackHit = std::move(OnHit);
    targetIndicator = indicator;
    explosionParticles->Stop();
    mesh->SetActive(true);
    Object().SetParent(nullptr);
    Object().SetLocalScale(originalScale);
    Object().SetPosition(startPoint);
    // Cleared once the rocket stands at its start, so touches before that are ignored.
    hitTarget = false;
    StartRoutine(Fly(endPoint, startPoint));
}

Routine GangsterRocketController::Fly(Vec3 endPoint, Vec3 startPoint)
{
    constexpr float Shortest = 0.001f;
    trailParticles->Restart();
    const Vec3 middle = (startPoint + endPoint) * 0.5f;
    const SimpleSpline way{startPoint, {middle.x, startPoint.y + maxHeightReach, middle.z}, endPoint};
    const float distance = FlatDistance(startPoint, endPoint);
    // Paced by the distance over the ground: 18 m at 9 m/s take 2 s, however high the arc. The
    // lower limit keeps a shot straight down from dividing by 0.
    for (float t = 0; t <= 1; t += speed * GetWorld().GetTime().Delta() / std::max(distance, Shortest)) {
        const Vec3 position = way.Evaluate(t);
        Object().SetPosition(position);
        Object().LookAt(position + Normalized(way.EvaluateTangent(t)));
        co_await NextFrame();
    }
    Explode();
}

void GangsterRocketController::OnTriggerEnter(Collider&)
{
    if (hitTarget)
        return;
    // Must come before Explode. It ends Fly, which would otherwise explode a second time, and
    // afterwards it would also stop the routine that Explode starts.
    StopAllRoutines();
    Explode();
}

void GangsterRocketController::Explode()
{
    trailParticles->Stop();
    hitTarget = true;
    // Only the mesh is hidden. The object itself has to stay active for the sound and the
    // particles.
    mesh->SetActive(false);
    HitAllAround(Object(), range, layerMask, OnAttackHit, false);
    if (targetIndicator)
        targetIndicator->Object().SetActive(false);
    StartRoutine(CollisionEffectsRoutine());
}

Routine GangsterRocketController::CollisionEffectsRoutine()
{
    if (audioSource)
        audioSource->Play();
    explosionParticles->Restart();
    co_await Seconds(explosionDuration);
    if (ReleaseToPool)
        ReleaseToPool(*this);
    else
        Object().Destroy();
}

void GangsterRocketController::Describe(Fields& f)
{
    f("speed", speed)("maxHeightReach", maxHeightReach)("explosionParticles", explosionParticles);
    f("trailParticles", trailParticles)("mesh", mesh)("MuzzleParticlesPrefab", muzzleParticles);
    f.Check(speed > 0, "speed", "more than 0");
}

} // namespace Tovak
