#pragma once

#include "engine/scene/Component.h"

#include <memory>

namespace Engine {

class MixerGroup;
class Sound;

// Plays sounds, from its place in the world or from nowhere in particular. Sounds run on real time:
// time scale 0 does not stop them, though looped effects aren't heard then. Disabling it, or its object,
// does stop them.
class AudioSource : public Component
{
public:
    void OnEnabled() override;
    void OnDisabled() override;
    void Describe(Fields& fields) override;

    const std::shared_ptr<Sound>& Clip() const { return clip_; }
    void SetClip(std::shared_ptr<Sound> clip); // another clip than before ends the old one

    // From the start, also when it plays already. Nothing without a clip or while disabled.
    void Play();
    void KeepPlaying(const std::shared_ptr<Sound>& clip); // begins only if it doesn't play yet
    void Stop();                                          // the clip and all one-shots
    // Beside the clip, which it doesn't touch.
    void PlayOneShot(std::shared_ptr<Sound> sound, float volume = 1);
    bool IsPlaying() const; // the clip or a one-shot

    bool loop = false;
    bool playWhenEnabled = false;
    float volume = 1;
    float pitch = 1; // 2 is an octave up, and twice as fast
    std::shared_ptr<MixerGroup> output;

    // How much its place matters: 0 is heard everywhere alike, 1 fades from `near` to silence at `far`,
    // counted from the ground that the main camera looks at.
    float spatial = 0;
    float near = 8, far = 40; // metres

private:
    std::shared_ptr<Sound> clip_;
};

} // namespace Engine
