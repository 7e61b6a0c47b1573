#include "game/multiplayer/avatar/weapons/NetworkWeaponEffectsPlayer.h"

#include "engine/audio/AudioSource.h"
#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/net/Runner.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<NetworkWeaponEffectsPlayer> registration("NetworkWeaponEffectsPlayer");

enum Effects : uint8_t
{
    WithSound = 1,
    WithFlash = 2
};

} // namespace

void NetworkWeaponEffectsPlayer::Describe(Fields& f)
{
    f("Index", slotIndex);
}

void NetworkWeaponEffectsPlayer::Init(SceneObject* barrelLocalTranform, bool hasAudio,
                                      AudioSource* audioSource, bool hasParticles,
                                      std::shared_ptr<Template> muzzleParticlesPrefab,
                                      bool playAudioOnEachBullet, bool playMuzzleParticlesOnEachBullet)
{
    player.Init(barrelLocalTranform, hasAudio, audioSource, hasParticles, std::move(muzzleParticlesPrefab),
                playAudioOnEachBullet, playMuzzleParticlesOnEachBullet);
    lastEffectProcessed = _lastEffectIndex; // who comes late hears no old shots
    isInited = true;
}

void NetworkWeaponEffectsPlayer::PlayEffects(int index, Vec3 direction)
{
    EffectArgs effect;
    effect.index = static_cast<uint8_t>(index);
    if (player.HasFlash(index)) {
        effect.effectsToPlay |= WithFlash;
        effect.direction = direction;
    }
    if (player.HasSound(index))
        effect.effectsToPlay |= WithSound;
    if (effect.effectsToPlay)
        _effects.Set(_lastEffectIndex++, effect);
}

void NetworkWeaponEffectsPlayer::OnRender()
{
    const bool isWatched = isInited && GetRunner().LocalPlayer();
    _effects.Replay(lastEffectProcessed, _lastEffectIndex.Get(), [this, isWatched](uint16_t shot) {
        const EffectArgs effect = _effects[shot];
        if (isWatched && effect.effectsToPlay & WithSound)
            player.PlaySound();
        if (isWatched && effect.effectsToPlay & WithFlash)
            player.PlayMuzzleFlash(effect.index, effect.direction);
    });
}

} // namespace Tovak
