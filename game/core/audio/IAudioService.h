#pragma once

#include "game/core/IService.h"

#include <memory>

namespace Engine {
class MixerGroup;
class Sound;
} // namespace Engine

namespace Tovak {

// The background music. Volumes are 0 to 1, durations in seconds.
class IAudioService : public IService
{
public:
    virtual const std::shared_ptr<Engine::MixerGroup>& SfxMixerGroup() const = 0;
    // Gives the clip to the music source without starting it.
    virtual void FadeClip(std::shared_ptr<Engine::Sound> clip, bool isIn, float duration,
                          float maxVolume) = 0;
    // Each half takes `duration` of real time.
    virtual void FadeMusicOutIn(float duration, std::shared_ptr<Engine::Sound> nextClip, float maxVolume) = 0;
    // To volumePercentage × maxVolume; ends every fade that runs.
    virtual void TransitionMusicVolume(float volumePercentage, float maxVolume, float duration) = 0;
};

} // namespace Tovak
