#pragma once

#include "engine/scene/Component.h"

#include <memory>

namespace Engine {
class AudioSource;
class Sound;
} // namespace Engine

namespace Tovak {

// Plays the sounds that animation clips name. A new one cuts the last one off.
class AnimAudioPlayerSingleSource : public Engine::Component
{
public:
    Engine::Ref<Engine::AudioSource> audioSource;

    void PlayAudioClip(std::shared_ptr<Engine::Sound> clip);
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
