#pragma once

#include "game/core/Singleton.h"

#include <memory>
#include <vector>

namespace Engine {
class AudioSource;
class MixerGroup;
class Sound;
} // namespace Engine

namespace Tovak {

// Plays the interface's sounds, as many at once as there are.
class GlobalSFXManager : public Singleton<GlobalSFXManager>
{
public:
    std::shared_ptr<Engine::MixerGroup> audioMixerGroup;

    void PlaySfx(std::shared_ptr<Engine::Sound> clip);
    void StopAll();
    void Describe(Engine::Fields& fields) override;

private:
    std::vector<Engine::Ref<Engine::AudioSource>> sfxAudioSources; // on its own object; used again
};

} // namespace Tovak
