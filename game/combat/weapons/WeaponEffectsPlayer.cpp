/*
 * Shows a muzzle flash and plays a sound for the shots of a weapon. Init only stores what it is
 * given; the flashes are made at the first shot that needs them and kept by projectile index.
 * PlayEffects asks HasFlash and HasSound, so shots after index 0 are silent or dark unless their
 * flag is set. Dispose destroys the flashes, which do not hang below the weapon.
 */
#include "game/combat/weapons/WeaponEffectsPlayer.h"

#include "engine/audio/AudioSource.h"
#include "engine/content/Template.h"
#include "engine/feedback/FeedbackSequence.h"
#include "game/combat/weapons/PlayWhenAsked.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"

namespace Tovak {

void WeaponEffectsPlayer::Init(Engine::SceneObject* barrelLocalTranform, bool newHasAudio,
                               Engine::AudioSource* newAudioSource, bool hasParticles,
                               std::shared_ptr<Engine::Template> newMuzzleParticlesPrefab,
                               bool newPlayAudioOnEachBullet, bool newPlayMuzzleParticlesOnEachBullet)
{
    barrelLocalTransform = barrelLocalTranform;
    hasAudio = newHasAudio;
    audioSource = newAudioSource;
    hasMuzzleParticles = hasParticles;
    muzzleParticlesPrefab = std::move(newMuzzleParticlesPrefab);
    playAudioOnEachBullet = newPlayAudioOnEachBullet;
    playMuzzleParticlesOnEachBullet = newPlayMuzzleParticlesOnEachBullet;
}

void WeaponEffectsPlayer::PlayEffects(int index, Engine::Vec3 direction)
{
    if (HasFlash(index))
        PlayMuzzleFlash(static_cast<size_t>(index), direction);
    if (HasSound(index))
        PlaySound();
}

void WeaponEffectsPlayer::PlaySound()
{
    if (audioSource)
        audioSource->Play();
}

void WeaponEffectsPlayer::PlayMuzzleFlash(size_t index, Engine::Vec3 direction)
{
    if (!barrelLocalTransform)
        return;
    // Fills every place up to the index, so index 2 on an empty list makes three. PlayWhenAsked
    // keeps a new flash still until Restart below.
    while (muzzleParticles.size() <= index) {
        Engine::SceneObject& made = muzzleParticlesPrefab->Instantiate(nullptr, PlayWhenAsked);
        Service<IMasterManagerService>().SetSpawnParentTransformAsParent(made);
        muzzleParticles.emplace_back(made);
    }
    // A flash destroyed from elsewhere leaves its place empty, and that index then shows none
    // until Dispose clears the list.
    if (!muzzleParticles[index])
        return;
    Engine::SceneObject& flash = *muzzleParticles[index];
    const Engine::Vec3 position = barrelLocalTransform->Position();
    flash.SetPosition(position);
    // LookAt takes a point, so the direction is added to the flash's own position.
    flash.LookAt(position + direction);
    if (auto* particles = flash.FindInChildren<Engine::Particles>())
        particles->Restart();
    if (auto* kick = flash.Find<Engine::FeedbackSequence>()) // how it shakes the camera
        kick->Play();
}

void WeaponEffectsPlayer::Dispose()
{
    for (const auto& flash : muzzleParticles)
        if (flash)
            flash->Destroy();
    muzzleParticles.clear();
}

} // namespace Tovak
