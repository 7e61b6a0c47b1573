#pragma once

#include <span>

namespace Engine {

// How loud the loudest 0.1 seconds are to the ear: root mean square with the weights of
// ITU-R BS.1770, which count highs more and rumble less.
float LoudestMoment(std::span<const float> samples);

} // namespace Engine
