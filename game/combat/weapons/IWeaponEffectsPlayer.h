#pragma once

#include "engine/math/Math.h"

#include <memory>

namespace Engine {
class AudioSource;
class SceneObject;
class Template;
} // namespace Engine

namespace Tovak {

// Muzzle flash and sound of a weapon's shots. In a match it is a component above the weapon's model.
class IWeaponEffectsPlayer
{
public:
    virtual ~IWeaponEffectsPlayer() = default;
    virtual int Index() const = 0; // the weapon slot that it serves, less one
    virtual void Init(Engine::SceneObject* barrelLocalTranform, bool hasAudio,
                      Engine::AudioSource* audioSource, bool hasParticles,
                      std::shared_ptr<Engine::Template> muzzleParticlesPrefab, bool playAudioOnEachBullet,
                      bool playMuzzleParticlesOnEachBullet) = 0;
    virtual void PlayEffects(int index, Engine::Vec3 direction) = 0; // of this projectile of an attack
    virtual void Dispose() = 0;
};

} // namespace Tovak
