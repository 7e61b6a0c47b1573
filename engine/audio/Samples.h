#pragma once

#include <atomic>
#include <cstddef>
#include <cstdint>
#include <vector>

namespace Engine {

inline constexpr int SampleRate = 48000;

// A sound's samples, which may be heard while the rest is still being made.
struct Samples
{
    Samples(int channels, double seconds, double loopSeconds);
    void Allocate(); // by whoever makes them, first of all

    const int channels; // 1 or 2, side by side
    const size_t frames;
    const size_t loopFrames;
    std::vector<int16_t> data;
    std::atomic<size_t> ready = 0; // so many frames are final
};

} // namespace Engine
