/*
 * Makes the raw waves that layers of sound are built from. Start picks the wave and its phase; a
 * plucked string also needs Strike, which fills the string that Make then keeps circulating. The
 * other waves run on a phase from 0 to 1, whose state lasts between calls, so that blocks join
 * without a click.
 */
#include "engine/audio/Oscillator.h"

#include "engine/audio/Samples.h"

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {

// Rounds off the jump of a wave at phase 0; `step` is the phase of one frame.
float RoundOff(float phase, float step)
{
    // Just after the jump the correction climbs from −1 to 0, just before it from 0 to 1. Taken
    // from a saw, it makes both sides meet at 0.
    if (phase < step) {
        const float part = phase / step;
        return part + part - part * part - 1;
    }
    if (phase > 1 - step) {
        const float part = (phase - 1) / step;
        return part * part + part + part + 1;
    }
    return 0;
}

} // namespace

float SineOf(float turns)
{
    const float x = turns - std::floor(turns) - 0.5f; // −½ … ½; the sine there is −sin(2πx)
    // A parabola through the sine's zeros and peaks; the next line bends it closer. A quarter turn
    // gives x = −0.25, y = −1 and the result 1.
    const float y = x * (8 - 16 * std::abs(x));
    return -(0.775f * y + 0.225f * y * std::abs(y));
}

void Oscillator::Start(Wave wave, NoiseSource& random, bool anywhere)
{
    wave_ = wave;
    phase_ = anywhere ? 0.5f + 0.5f * random.Value() : 0;
}

// Fills the string with softened noise, one period long, so that going round it gives the pitch.
// For 440 hertz the length is 108.59 frames: 108 are stored, and the all-pass filter adds the
// remaining 0.59. The clamp on the frequency leaves at least five frames.
void Oscillator::Strike(float frequency, float brightness, NoiseSource& random)
{
    softness_ = std::exp(-6.283f * std::clamp(brightness, 200.0f, 16000.0f) / SampleRate);
    // The string's own damping delays it by half a frame.
    const float length = SampleRate / std::clamp(frequency, 30.0f, 8000.0f) - 0.5f;
    const auto frames = static_cast<size_t>(length - 0.1f);
    string_.resize(frames);
    const float rest = length - static_cast<float>(frames); // 0.1 … 1.1: there it stays steady
    tuning_ = (1 - rest) / (1 + rest);
    float soft = 0, sum = 0;
    for (float& value : string_) {
        soft = random.Value() * (1 - softness_) + soft * softness_;
        value = soft;
        sum += soft;
    }
    float loudest = 0.01f;
    for (float& value : string_) {
        // Without its mean the string swings around 0; a constant offset would be what the damping
        // in Vibrate takes away slowest.
        value -= sum / static_cast<float>(string_.size());
        loudest = std::max(loudest, std::abs(value));
    }
    for (float& value : string_)
        value /= loudest;
}

void Oscillator::Vibrate(float* wave, size_t count)
{
    for (size_t i = 0; i < count; ++i) {
        const float now = string_[at_];
        // The mean of two neighbours wears down the highs first; 0.498 instead of a half makes the
        // lows fade too.
        const float damped = 0.498f * (now + last_);
        last_ = now;
        // An all-pass filter gives the fraction of a frame by which the string is longer.
        const float out = tuning_ * damped + tuned_;
        tuned_ = damped - tuning_ * out;
        string_[at_] = out;
        at_ = at_ + 1 == string_.size() ? 0 : at_ + 1;
        wave[i] = now;
    }
}

void Oscillator::Make(float* wave, size_t count, float frequency, float bend, float bendRatio,
                      NoiseSource& random)
{
    if (wave_ == Wave::Noise) {
        for (size_t i = 0; i < count; ++i)
            wave[i] = random.Value();
        return;
    }
    // The pitch was fixed by Strike, so frequency and bend have no effect here.
    if (wave_ == Wave::Pluck)
        return Vibrate(wave, count);

    // Below half a turn a frame, so the two rounded zones around a jump can't overlap.
    const float step = std::min(frequency / SampleRate, 0.45f);
    for (size_t i = 0; i < count; ++i) {
        float phase = phase_;
        if (bend > 0) {
            // The factor is 1/2π: bend counts in radians. Only the local phase is shifted, so the
            // pitch itself doesn't drift.
            phase += bend * 0.159155f * SineOf(bendPhase_);
            phase -= std::floor(phase);
            bendPhase_ += step * bendRatio;
            bendPhase_ -= std::floor(bendPhase_);
        }
        switch (wave_) {
        case Wave::Sine:
            wave[i] = SineOf(phase);
            break;
        case Wave::Triangle:
            wave[i] = 1 - 4 * std::abs(phase - 0.5f);
            break;
        case Wave::Saw:
            wave[i] = 2 * phase - 1 - RoundOff(phase, step);
            break;
        default: {
            // A square jumps twice a turn; half a turn on, its fall lies at phase 0, where
            // RoundOff expects it.
            const float half = phase < 0.5f ? phase + 0.5f : phase - 0.5f;
            wave[i] = (phase < 0.5f ? 1.0f : -1.0f) + RoundOff(phase, step) - RoundOff(half, step);
        }
        }
        phase_ += step;
        phase_ -= phase_ >= 1 ? 1.0f : 0.0f;
    }
}

} // namespace Engine
