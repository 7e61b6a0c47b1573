#include "game/core/audio/AnimAudioPlayerSingleSource.h"

#include "engine/animation/ClipCall.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/Sound.h"
#include "engine/content/Fields.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<AnimAudioPlayerSingleSource> registration("AnimAudioPlayerSingleSource");
const Engine::ClipCall<AnimAudioPlayerSingleSource> call("PlayAudioClip",
                                                         &AnimAudioPlayerSingleSource::PlayAudioClip);
} // namespace

void AnimAudioPlayerSingleSource::PlayAudioClip(std::shared_ptr<Engine::Sound> clip)
{
    audioSource->Stop();
    audioSource->SetClip(std::move(clip));
    audioSource->Play();
}

void AnimAudioPlayerSingleSource::Describe(Engine::Fields& f)
{
    f("audioSource", audioSource);
}

} // namespace Tovak
