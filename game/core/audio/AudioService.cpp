/*
 * Ties two volume sliders to the stored settings and the mixer, and fades one music source with
 * routines. OnStart loads both volumes and shows them on the sliders, and SetUpMixer passes them
 * to the mixer a few frames later. A slider change goes through SetVolume to the mixer and the
 * settings, which OnUpdate flushes after a pause. The fades change only the source's own volume,
 * so they leave the player's setting alone. ISettingsUIService must be registered before OnStart,
 * because Service raises without it.
 */
#include "game/core/audio/AudioService.h"

#include "engine/audio/Audio.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/Mixer.h"
#include "engine/audio/Sound.h"
#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "engine/settings/Settings.h"
#include "engine/ui/Slider.h"
#include "game/core/ServiceProvider.h"
#include "game/ui/screens/settings/ISettingsUIService.h"

namespace Tovak {

namespace {

const Engine::RegisterComponent<AudioService> registration("AudioService");

// Both the stored settings' keys and the mixer's parameters.
constexpr const char* SFX_VOLUME = "SFXVolume";
constexpr const char* MUSIC_VOLUME = "MusicVolume";
constexpr float defaulVolume01 = 0.5f;

} // namespace

void AudioService::OnStart()
{
    ServiceProvider::AddOrReplaceService<IAudioService>(this);
    GetWorld().System<Engine::Audio>().SetDefaultGroup(sfxMixerGroup); // the interface's sounds, for one
    sfxVolume01 = Engine::Settings::GetFloat(SFX_VOLUME, defaulVolume01);
    musicVolume01 = Engine::Settings::GetFloat(MUSIC_VOLUME, defaulVolume01);

    auto& settings = Service<ISettingsUIService>();
    // The sliders get their values before the handlers are added, so that loading does not count
    // as a change by the player.
    settings.SfxSlider().SetValue(sfxVolume01);
    settings.MusicSlider().SetValue(musicVolume01);
    settings.SfxSlider().Changed.Add(this, &AudioService::OnSfxVolumeChanged);
    settings.MusicSlider().Changed.Add(this, &AudioService::OnMusicVolumeChanged);
    StartRoutine(SetUpMixer());
}

Engine::Routine AudioService::SetUpMixer()
{
    for (int frame = 0; frame < 3; ++frame)
        co_await Engine::NextFrame();
    audioMixer->SetParameter(MUSIC_VOLUME, Decibels(musicVolume01));
    audioMixer->SetParameter(SFX_VOLUME, Decibels(sfxVolume01));
}

void AudioService::OnSfxVolumeChanged(float volume01)
{
    SetVolume(SFX_VOLUME, volume01);
}

void AudioService::OnMusicVolumeChanged(float volume01)
{
    SetVolume(MUSIC_VOLUME, volume01);
}

void AudioService::SetVolume(const char* name, float volume01)
{
    audioMixer->SetParameter(name, Decibels(volume01));
    Engine::Settings::SetFloat(name, volume01);
    // Each change starts the half second anew; OnUpdate counts it down.
    untilWritten = 0.5f;
}

// The disk is waited for, so a slider being dragged writes only once it rests.
void AudioService::OnUpdate()
{
    // At 0 or below nothing waits to be written, so the flush comes once, in the frame that uses
    // up the time.
    if (untilWritten <= 0)
        return;
    untilWritten -= GetWorld().GetTime().UnscaledDelta();
    if (untilWritten <= 0)
        Engine::Settings::Flush();
}

float AudioService::Decibels(float volume01)
{
    // A volume of 1 gives 0 dB, 0.5 about -6 and 0.1 gives -20. The logarithm has no finite value
    // at 0, hence the separate case.
    return volume01 > 0 ? 20 * std::log10(volume01) : Engine::Mixer::Silence;
}

void AudioService::FadeClip(std::shared_ptr<Engine::Sound> clip, bool isIn, float duration, float maxVolume)
{
    musicSource->SetClip(std::move(clip));
    StartRoutine(isIn ? FadeIn(duration, maxVolume) : FadeOut(duration, maxVolume));
}

void AudioService::FadeMusicOutIn(float duration, std::shared_ptr<Engine::Sound> nextClip, float maxVolume)
{
    StartRoutine(CrossFade(duration, std::move(nextClip), maxVolume));
}

void AudioService::TransitionMusicVolume(float volumePercentage, float maxVolume, float duration)
{
    // Ends any earlier fade, which would otherwise go on writing the same volume.
    StopAllRoutines();
    StartRoutine(Transition(musicSource->volume, volumePercentage * maxVolume, duration));
}

Engine::Routine AudioService::FadeIn(float duration, float maxVolume)
{
    float time = 0;
    for (float volume = 0; volume < maxVolume;) {
        time += GetWorld().GetTime().Delta();
        // The curve's value is the volume itself. On a straight curve, with maxVolume 0.5 and
        // duration 2, one second reads the curve at 0.25 and two seconds reach 0.5.
        volume = fadeCurve(time * maxVolume / duration);
        musicSource->volume = volume;
        co_await Engine::NextFrame();
    }
    // The last frame may overshoot, so the exact volume is set here.
    musicSource->volume = maxVolume;
}

Engine::Routine AudioService::FadeOut(float duration, float maxVolume)
{
    float time = 0;
    for (float volume = musicSource->volume; volume > 0;) {
        time += GetWorld().GetTime().Delta();
        // Counts down from maxVolume, not from the volume found at the start; that one only
        // decides whether the loop runs at all.
        volume = maxVolume - fadeCurve(time * maxVolume / duration);
        musicSource->volume = volume;
        co_await Engine::NextFrame();
    }
    musicSource->volume = 0;
}

Engine::Routine AudioService::CrossFade(float duration, std::shared_ptr<Engine::Sound> nextClip,
                                        float maxVolume)
{
    // Each half takes the full duration, so a duration of 2 makes about four seconds in all.
    co_await Transition(musicSource->volume, 0, duration);
    musicSource->Stop();
    musicSource->SetClip(std::move(nextClip));
    musicSource->Play();
    co_await Transition(0, maxVolume, duration);
}

// On real time, so that music fades while the game is paused too.
Engine::Routine AudioService::Transition(float startVolume, float targetVolume, float duration)
{
    // With a duration of 0 the loop is skipped, which avoids the division and sets the target at
    // once.
    for (float time = 0; time < duration;) {
        time += GetWorld().GetTime().UnscaledDelta();
        const float share = fadeCurve(time / duration);
        // A share of 0.25 on the way from 0.8 to 0.4 gives 0.6 + 0.1 = 0.7.
        musicSource->volume = (1 - share) * startVolume + share * targetVolume;
        co_await Engine::NextFrame();
    }
    musicSource->volume = targetVolume;
}

void AudioService::Describe(Engine::Fields& f)
{
    f("SfxMixerGroup", sfxMixerGroup)("audioMixer", audioMixer)("musicSource", musicSource);
    f("fadeCurve", fadeCurve);
    f.Check(fadeCurve(fadeCurve.Duration()) >= 1, "fadeCurve", "a curve up to 1, or fades never end");
}

} // namespace Tovak
