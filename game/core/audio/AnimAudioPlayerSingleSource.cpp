/*
 * Lets animation clips start sounds through a component's method. The registered call leads to
 * PlayAudioClip, which swaps the sound on a single AudioSource and plays it.
 */
#include "engine/animation/ClipCall.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/Sound.h"
#include "engine/content/Fields.h"
#include "engine/scene/Component.h"

#include <memory>

namespace Tovak {

namespace {

// Plays the sounds that animation clips name. A new one cuts the last one off.
class AnimAudioPlayerSingleSource : public Engine::Component
{
public:
    // Filled in through Describe; it must be set before a clip calls.
    Engine::Ref<Engine::AudioSource> audioSource;

    void PlayAudioClip(std::shared_ptr<Engine::Sound> clip);
    void Describe(Engine::Fields& fields) override;
};

const Engine::RegisterComponent<AnimAudioPlayerSingleSource> registration("AnimAudioPlayerSingleSource");
// Clips find the method by this string, so renaming it means changing the clips too.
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
