/*
 * Passes a component's settings and calls on to the world's Audio system, which holds the voices;
 * the source keeps no playing state of its own. Starting, stopping and asking all name this source
 * to Audio. Play needs a clip and an active, enabled source, and being disabled ends the clip and
 * its one-shots together.
 */
#include "engine/audio/AudioSource.h"

#include "engine/audio/Audio.h"
#include "engine/audio/Mixer.h"
#include "engine/audio/Sound.h"
#include "engine/content/Fields.h"
#include "engine/scene/World.h"

namespace Engine {

const RegisterComponent<AudioSource> registration("AudioSource");

void AudioSource::OnEnabled()
{
    if (playWhenEnabled)
        Play();
}

void AudioSource::OnDisabled()
{
    Stop();
}

void AudioSource::Describe(Fields& fields)
{
    fields("clip", clip_)("loop", loop)("playWhenEnabled", playWhenEnabled)("volume", volume);
    fields("pitch", pitch)("output", output)("spatial", spatial)("near", near)("far", far);
    fields.Check(far > near && near >= 0, "far", "more than near");
    fields.Check(pitch > 0, "pitch", "more than 0");
}

void AudioSource::SetClip(std::shared_ptr<Sound> clip)
{
    // Setting the same clip again leaves it sounding where it is.
    if (clip == clip_)
        return;
    GetWorld().System<Audio>().Stop(*this, false);
    clip_ = std::move(clip);
}

void AudioSource::Play()
{
    Audio& audio = GetWorld().System<Audio>();
    // The old voice goes first, so that the clip never sounds twice from one source; false spares
    // the one-shots.
    audio.Stop(*this, false);
    if (clip_ && IsActiveAndEnabled())
        audio.Start(*this, clip_, 1, false);
}

void AudioSource::KeepPlaying(const std::shared_ptr<Sound>& clip)
{
    if (IsPlaying() && clip_ == clip)
        return;
    Stop();
    SetClip(clip);
    Play();
}

void AudioSource::Stop()
{
    GetWorld().System<Audio>().Stop(*this, true);
}

void AudioSource::PlayOneShot(std::shared_ptr<Sound> sound, float oneShotVolume)
{
    if (sound && IsActiveAndEnabled())
        GetWorld().System<Audio>().Start(*this, std::move(sound), oneShotVolume, true);
}

bool AudioSource::IsPlaying() const
{
    return GetWorld().System<Audio>().IsPlaying(*this);
}

} // namespace Engine
