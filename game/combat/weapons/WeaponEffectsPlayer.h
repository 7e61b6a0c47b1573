#pragma once

#include "engine/scene/Ref.h"
#include "game/combat/weapons/IWeaponEffectsPlayer.h"

#include <vector>

namespace Tovak {

// The campaign's player. Each projectile of an attack has a flash of its own, which is used again.
class WeaponEffectsPlayer : public IWeaponEffectsPlayer
{
public:
    int Index() const override { return 0; }
    void Init(Engine::SceneObject* barrelLocalTranform, bool hasAudio, Engine::AudioSource* audioSource,
              bool hasParticles, std::shared_ptr<Engine::Template> muzzleParticlesPrefab,
              bool playAudioOnEachBullet, bool playMuzzleParticlesOnEachBullet) override;
    void PlayEffects(int index, Engine::Vec3 direction) override;
    void Dispose() override;

    // The parts of PlayEffects, for who decides elsewhere than he plays.
    bool HasFlash(int index) const
    {
        return hasMuzzleParticles && (index <= 0 || playMuzzleParticlesOnEachBullet);
    }
    bool HasSound(int index) const { return hasAudio && (index <= 0 || playAudioOnEachBullet); }
    void PlayMuzzleFlash(size_t index, Engine::Vec3 direction);
    void PlaySound();

private:
    bool playAudioOnEachBullet = false, playMuzzleParticlesOnEachBullet = false;
    Engine::Ref<Engine::AudioSource> audioSource;
    std::shared_ptr<Engine::Template> muzzleParticlesPrefab;
    std::vector<Engine::Ref<Engine::SceneObject>> muzzleParticles;
    bool hasMuzzleParticles = false, hasAudio = false;
    Engine::Ref<Engine::SceneObject> barrelLocalTransform;
};

// For weapons with nothing to see or hear.
class WeaponEffectsPlayerDummy : public IWeaponEffectsPlayer
{
public:
    int Index() const override { return -1; }
    void Init(Engine::SceneObject*, bool, Engine::AudioSource*, bool, std::shared_ptr<Engine::Template>, bool,
              bool) override
    {
    }
    void PlayEffects(int, Engine::Vec3) override {}
    void Dispose() override {}
};

} // namespace Tovak
