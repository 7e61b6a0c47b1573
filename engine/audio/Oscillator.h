#pragma once

#include "engine/audio/SoundLayer.h"

namespace Engine {

// White noise that is the same in every run.
class NoiseSource
{
public:
    explicit NoiseSource(uint32_t seed) : state_(seed * 2654435761u | 1) {}
    float Value() // −1 … 1
    {
        state_ ^= state_ << 13;
        state_ ^= state_ >> 17;
        state_ ^= state_ << 5;
        return static_cast<float>(static_cast<int32_t>(state_)) * (1.0f / 2147483648.0f);
    }

private:
    uint32_t state_;
};

float SineOf(float turns); // at most 0.001 off

// Makes one basic wave without the false tones that sharp edges would give.
class Oscillator
{
public:
    void Start(Wave wave, NoiseSource& random, bool anywhere);
    void Strike(float frequency, float brightness, NoiseSource& random); // for Wave::Pluck
    void Make(float* wave, size_t count, float frequency, float bend, float bendRatio, NoiseSource& random);

private:
    void Vibrate(float* wave, size_t count);

    Wave wave_ = Wave::Sine;
    float phase_ = 0, bendPhase_ = 0;
    std::vector<float> string_;
    size_t at_ = 0;
    float tuning_ = 0, tuned_ = 0, last_ = 0, softness_ = 0;
};

} // namespace Engine
