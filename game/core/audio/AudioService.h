/*
 * Declares a scene component that other code reaches as IAudioService. The music calls start
 * private routines and return at once, so a fade runs on over later frames and works on the shared
 * musicSource. Slider changes take a path of their own through SetVolume.
 */
#pragma once

#include "engine/animation/Curve.h"
#include "engine/scene/Component.h"
#include "game/core/audio/IAudioService.h"

namespace Engine {
class AudioSource;
class Mixer;
} // namespace Engine

namespace Tovak {

// The player's two volumes, and the music with its fades.
class AudioService : public Engine::Component, public IAudioService
{
public:
    std::shared_ptr<Engine::MixerGroup> sfxMixerGroup;
    std::shared_ptr<Engine::Mixer> audioMixer; // has the parameters "SFXVolume" and "MusicVolume"
    Engine::Ref<Engine::AudioSource> musicSource;
    // Transition reads it as share of the way over share of the time; FadeIn and FadeOut take its
    // value as a volume.
    Engine::Curve fadeCurve;

    void OnStart() override;
    void OnUpdate() override;
    void Describe(Engine::Fields& fields) override;

    const std::shared_ptr<Engine::MixerGroup>& SfxMixerGroup() const override { return sfxMixerGroup; }
    void FadeClip(std::shared_ptr<Engine::Sound> clip, bool isIn, float duration, float maxVolume) override;
    void FadeMusicOutIn(float duration, std::shared_ptr<Engine::Sound> nextClip, float maxVolume) override;
    // The percentage is a factor: 0.5 with a maxVolume of 0.8 fades to 0.4.
    void TransitionMusicVolume(float volumePercentage, float maxVolume, float duration) override;

    static float Decibels(float volume01); // -144 for 0

private:
    void OnSfxVolumeChanged(float volume01);
    void OnMusicVolumeChanged(float volume01);
    void SetVolume(const char* name, float volume01);

    Engine::Routine SetUpMixer();
    Engine::Routine FadeIn(float duration, float maxVolume);
    Engine::Routine FadeOut(float duration, float maxVolume);
    Engine::Routine CrossFade(float duration, std::shared_ptr<Engine::Sound> nextClip, float maxVolume);
    Engine::Routine Transition(float startVolume, float targetVolume, float duration);

    // Loaded in OnStart for the sliders and SetUpMixer.
    float sfxVolume01 = 0, musicVolume01 = 0;
    float untilWritten = 0; // real seconds until changed volumes go to the disk
};

} // namespace Tovak
