/*
 * Plays each sound on the first idle audio source in a shared list and adds a new source when all
 * are busy, so that overlapping sounds don't cut each other off.
 */
#include "game/core/audio/GlobalSFXManager.h"

#include "engine/audio/AudioSource.h"
#include "engine/audio/Mixer.h"
#include "engine/audio/Sound.h"
#include "engine/content/Fields.h"

#include <algorithm>

namespace Tovak {

namespace {
const Engine::RegisterComponent<GlobalSFXManager> registration("GlobalSFXManager");
}

void GlobalSFXManager::PlaySfx(std::shared_ptr<Engine::Sound> clip)
{
    auto idle = std::find_if(sfxAudioSources.begin(), sfxAudioSources.end(),
                             [](const auto& source) { return !source->IsPlaying(); });
    if (idle == sfxAudioSources.end()) {
        auto& source = Object().AddComponent<Engine::AudioSource>();
        source.output = audioMixerGroup;
        // Inserting may move the vector's storage, so the iterator is taken anew from the result
        // before it is used below.
        idle = sfxAudioSources.insert(idle, source);
    }
    (*idle)->SetClip(std::move(clip));
    (*idle)->Play();
}

void GlobalSFXManager::StopAll()
{
    for (const auto& source : sfxAudioSources)
        source->Stop();
}

void GlobalSFXManager::Describe(Engine::Fields& f)
{
    f("audioMixerGroup", audioMixerGroup);
}

} // namespace Tovak
