#include "engine/feedback/SoundFeedback.h"

#include "engine/audio/AudioSource.h"
#include "engine/audio/Mixer.h"
#include "engine/audio/Sound.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/scene/World.h"

namespace Engine {

void SoundFeedback::OnBegin()
{
    if (!clip)
        return;
    World& world = Sequence().GetWorld();
    AudioSource& source = world.System<FeedbackSounds>().FreeSource();
    source.Object().SetPosition(Position());
    source.output = output;
    source.volume = volume;
    source.pitch = pitch.x == pitch.y ? pitch.x : world.GetRandom().Float(pitch.x, pitch.y);
    source.spatial = spatial;
    source.SetClip(clip);
    source.Play();
}

void SoundFeedback::Describe(Fields& fields)
{
    FeedbackStep::Describe(fields);
    fields("clip", clip)("output", output)("volume", volume)("pitch", pitch)("spatial", spatial);
}

AudioSource& FeedbackSounds::FreeSource()
{
    for (const Ref<AudioSource>& source : sources_)
        if (source && !source->IsPlaying())
            return *source;
    std::erase_if(sources_, [](const Ref<AudioSource>& source) { return !source; });
    sources_.push_back(
        World::Get().PersistentScene().AddObject("Feedback sound").AddComponent<AudioSource>());
    return *sources_.back();
}

namespace {
const RegisterAsset<SoundFeedback> registration("SoundFeedback");
}

} // namespace Engine
