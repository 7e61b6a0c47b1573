#pragma once

#include "engine/feedback/FeedbackStep.h"
#include "engine/scene/System.h"

#include <memory>
#include <vector>

namespace Engine {

class AudioSource;
class MixerGroup;
class Sound;

// Plays a sound where the sequence is played. It rings out even when the sequence's object goes.
class SoundFeedback : public FeedbackStep
{
public:
    std::shared_ptr<Sound> clip;
    std::shared_ptr<MixerGroup> output;
    float volume = 1;
    Vec2 pitch{1, 1};  // drawn between the two
    float spatial = 0; // as in AudioSource

    void Describe(Fields& fields) override;

protected:
    void OnBegin() override;
};

// The audio sources that sound feedbacks take turns on.
class FeedbackSounds : public System
{
public:
    AudioSource& FreeSource();

private:
    std::vector<Ref<AudioSource>> sources_;
};

} // namespace Engine
