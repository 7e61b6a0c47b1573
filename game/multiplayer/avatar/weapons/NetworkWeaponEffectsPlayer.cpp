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
    const uint16_t last = _lastEffectIndex;
    const bool isWatched = bool(GetRunner().LocalPlayer());
    const auto waiting = static_cast<int16_t>(last - lastEffectProcessed); // the counter wraps
    for (int i = 0; isInited && isWatched && i < waiting; ++i) {
        const EffectArgs effect = _effects[static_cast<uint16_t>(lastEffectProcessed + i)];
        if (effect.effectsToPlay & WithSound)
            player.PlaySound();
        if (effect.effectsToPlay & WithFlash)
            player.PlayMuzzleFlash(effect.index, effect.direction);
    }
    lastEffectProcessed = last; // also back, when the server knew nothing of a shot
}

} // namespace Tovak
