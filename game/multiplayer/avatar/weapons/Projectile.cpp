#include "game/multiplayer/avatar/weapons/Projectile.h"

#include "engine/audio/AudioSource.h"
#include "engine/audio/Sound.h"
#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/visual/Particles.h"
#include "game/core/ServiceProvider.h"
#include "game/core/audio/IAudioService.h"

#include <algorithm>

using namespace Engine;

namespace Tovak {

void Projectile::Describe(Fields& f)
{
    f("trailParticles", trailParticles)("hitParticles", hitParticles)("audioSource", audioSource);
    f("meshRenderer", meshRenderer)("hitEffectsDuration", hitEffectsDuration);
}

void Projectile::Wear(const Template& bullet)
{
    SceneObject& worn = bullet.Instantiate(&Object(), [](SceneObject& made) {
        for (const auto& part : made.Components())
            if (dynamic_cast<IBulletController*>(part.get()))
                part->SetEnabled(false);
    });
    worn.SetLocalPosition(Vec3(0));
    const auto* controller = worn.Find<IBulletController>();
    if (!controller)
        return;
    const BulletLooks looks = controller->Looks();
    trailParticles = looks.trailParticles;
    hitParticles = looks.hitParticles;
    audioSource = looks.audioSource;
    meshRenderer = looks.meshRenderer;
    cameraImpulseIntensity = looks.cameraImpulseIntensity;
}

void Projectile::OnCreated()
{
    if (!audioSource)
        audioSource = Find<AudioSource>();
    if (audioSource)
        audioSource->output = Service<IAudioService>().SfxMixerGroup();
    if (audioSource && audioSource->Clip())
        hitEffectsDuration = static_cast<float>(audioSource->Clip()->Seconds());
    else if (hitParticles)
        hitEffectsDuration = std::max(hitEffectsDuration, hitParticles->TotalDuration());
}

void Projectile::Activate(ProjectileContext& context, const ProjectileData& data)
{
    IsFinished = IsDiscarded = IsImpact = isPlayingImpact = false;
    OnActivated(context, data);
}

void Projectile::Deactivate(ProjectileContext& context)
{
    IsFinished = true;
    OnDeactivated(context);
}

void Projectile::Discard()
{
    IsDiscarded = true;
    OnDiscarded();
}

void Projectile::OnActivated(ProjectileContext&, const ProjectileData&)
{
    if (meshRenderer)
        meshRenderer->SetActive(true);
    if (hitParticles)
        hitParticles->Stop();
    if (trailParticles)
        trailParticles->Restart();
}

void Projectile::OnDeactivated(ProjectileContext&)
{
    if (!IsImpact)
        Release();
    else if (!isPlayingImpact)
        StartRoutine(OnImpactRoutine());
}

void Projectile::OnDiscarded()
{
    StopAllRoutines();
    IsFinished = true;
    Release();
}

void Projectile::Release()
{
    if (ReleaseToPool)
        ReleaseToPool(*this);
    else
        Object().Destroy();
}

} // namespace Tovak
