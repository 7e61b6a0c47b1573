#pragma once

#include "engine/net/NetworkedArray.h"
#include "engine/net/Pose.h"
#include "game/combat/weapons/WeaponEffectsPlayer.h"

namespace Tovak {

// Lets every peer see and hear the shots of one weapon slot, once each.
class NetworkWeaponEffectsPlayer : public Engine::NetworkBehaviour, public IWeaponEffectsPlayer
{
public:
    struct EffectArgs
    {
        uint8_t index = 0; // of the shot in its burst
        uint8_t effectsToPlay = 0;
        Engine::PackedDirection direction; // of the flash
    };

    void OnRender() override;
    void Describe(Engine::Fields& fields) override;

    int Index() const override { return slotIndex; }
    void Init(Engine::SceneObject* barrelLocalTranform, bool hasAudio, Engine::AudioSource* audioSource,
              bool hasParticles, std::shared_ptr<Engine::Template> muzzleParticlesPrefab,
              bool playAudioOnEachBullet, bool playMuzzleParticlesOnEachBullet) override;
    void PlayEffects(int index, Engine::Vec3 direction) override;
    void Dispose() override { player.Dispose(); }
    bool IsInited() const { return isInited; } // a weapon uses it

private:
    Engine::Networked<uint16_t> _lastEffectIndex{this, "_lastEffectIndex"}; // how many there were
    Engine::NetworkedArray<EffectArgs, 20> _effects{this, "_effects"};

    int slotIndex = 0; // the weapon slot, less one
    bool isInited = false;
    uint16_t lastEffectProcessed = 0;
    WeaponEffectsPlayer player;
};

} // namespace Tovak
