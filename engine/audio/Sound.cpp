/*
 * Hands out one Samples object for as long as somebody holds it, and has the workshop begin a new
 * one when the weak pointer finds none.
 */
#include "engine/audio/Sound.h"

#include "engine/audio/Samples.h"
#include "engine/audio/SoundWorkshop.h"

namespace Engine {

std::shared_ptr<const Samples> Sound::GetSamples() const
{
    auto samples = Prepare();
    // Only unfinished samples are worth moving ahead in the workshop.
    if (samples->ready < samples->frames)
        SoundWorkshop::Get().Hurry(*samples);
    return samples;
}

std::shared_ptr<const Samples> Sound::Prepare() const
{
    if (auto made = samples_.lock())
        return made;
    auto samples = std::make_shared<Samples>(Channels(), Seconds(), LoopSeconds());
    SoundWorkshop::Get().Add(samples, BeginRendering());
    samples_ = samples;
    return samples;
}

} // namespace Engine
