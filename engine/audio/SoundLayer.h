#pragma once

#include "engine/math/Math.h"

#include <cstdint>
#include <string>
#include <vector>

namespace Engine {

class Fields;

enum class Wave
{
    Sine,
    Triangle,
    Saw,
    Square,
    Noise,
    Pluck // a string; `cutoff` says how bright it is struck
};

enum class Filter
{
    None,
    Low,
    High,
    Band
};

// Values over time: [[seconds, value], …]. The last one holds.
using Contour = std::vector<Vec2>;

// One voice of a sound: a wave with its loudness, pitch, filter and colour over time.
struct SoundLayer
{
    void Describe(Fields& fields);

    Wave wave = Wave::Sine;
    float start = 0; // seconds
    float volume = 1;
    float pan = 0; // −1 left … 1 right; only songs are heard in stereo

    // Hertz in an effect; in an instrument a multiple of the note's.
    Contour pitch{{0, 1}};
    Contour loudness{{0, 1}, {0.2f, 0}};
    float release = 0.03f; // seconds that a held note fades

    int unison = 1; // so many at once, `spread` semitones apart
    float spread = 0;
    float vibrato = 0, vibratoRate = 5.5f; // semitones, hertz
    Contour modulation;                    // how strongly a second sine bends this one: bells, brass
    float modulationRatio = 1;

    Filter filter = Filter::None;
    Contour cutoff{{0, 2000}}; // hertz
    float resonance = 0;       // 0 … 1

    std::string vowels; // spoken one after the other: "ao", "iau"
    float throat = 1;   // size of the speaker: a boss 1.4, a chick 0.5
    float growl = 0, growlRate = 40;
    float drive = 0; // 0 … 1, distortion

    int repeats = 1;
    float interval = 0.1f; // seconds from one repeat to the next

    // Seconds until it is silent when held for so long; a negative hold leaves it to the loudness.
    float Seconds(float hold) const;
    float Hold() const { return loudness.empty() ? 0 : loudness.back().x; }
};

// Sound of two channels, added to piece by piece.
struct StereoBuffer
{
    std::vector<float> left, right;
    void Grow(size_t frames)
    {
        if (left.size() < frames) {
            left.resize(frames);
            right.resize(frames);
        }
    }
};

// Adds a layer to `sound` from frame `at` on.
void RenderLayer(const SoundLayer& layer, float pitch, float hold, float volume, uint32_t seed,
                 StereoBuffer& sound, size_t at);

} // namespace Engine
