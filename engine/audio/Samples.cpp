#include "engine/audio/Samples.h"

#include <algorithm>
#include <cmath>

namespace Engine {

Samples::Samples(int channelCount, double seconds, double loopSeconds)
    : channels(channelCount), frames(static_cast<size_t>(std::lround(seconds * SampleRate))),
      loopFrames(std::min(frames, static_cast<size_t>(std::lround(loopSeconds * SampleRate))))
{
}

void Samples::Allocate()
{
    data.resize((frames + 1) * static_cast<size_t>(channels)); // one more, to read between the last two
}

} // namespace Engine
