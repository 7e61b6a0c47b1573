/*
 * Reads curves at a point in time and works out the filters that colour a sound, among them three
 * side by side that imitate a mouth. Curves must not be empty and their times must not fall; where
 * two are equal the value jumps, without a division by zero. Shape must come before Run, which
 * uses its filters and gains.
 */
#include "engine/audio/Tone.h"

#include "engine/audio/Samples.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Engine {

namespace {

template <class Blend> float At(const Contour& curve, float time, Blend blend)
{
    if (time <= curve.front().x)
        return curve.front().y;
    for (size_t i = 1; i < curve.size(); ++i)
        if (time < curve[i].x)
            return blend(curve[i - 1].y, curve[i].y, (time - curve[i - 1].x) / (curve[i].x - curve[i - 1].x));
    return curve.back().y;
}

struct Vowel
{
    float frequency[3];
    float gain[3];
};

const Vowel& VowelOf(char letter)
{
    static const Vowel a{{800, 1200, 2800}, {1, 0.55f, 0.2f}}, e{{430, 1900, 2600}, {1, 0.5f, 0.3f}},
        i{{290, 2300, 3000}, {1, 0.4f, 0.3f}}, o{{460, 830, 2700}, {1, 0.5f, 0.1f}},
        u{{330, 700, 2500}, {1, 0.35f, 0.07f}};
    switch (letter) {
    case 'a':
        return a;
    case 'e':
        return e;
    case 'i':
        return i;
    case 'o':
        return o;
    default:
        return u;
    }
}

} // namespace

float FadeAt(const Contour& curve, float time)
{
    // Rises in a straight line but falls fast, then slowly: from 1 to 0 it is at 0.25 halfway.
    return At(curve, time, [](float a, float b, float part) {
        return b > a ? a + (b - a) * part : b + (a - b) * (1 - part) * (1 - part);
    });
}

float GlideAt(const Contour& curve, float time)
{
    // Equal times give equal ratios, as the ear hears pitch: halfway from 200 to 800 is 400.
    return At(curve, time,
              [](float a, float b, float part) { return a == b ? a : a * std::pow(b / a, part); });
}

FilterShape::FilterShape(float cutoff, float resonance)
{
    // tan grows without bound towards half the sample rate, so the cutoff is kept below that.
    const float frequency = std::clamp(cutoff, 20.0f, SampleRate * 0.45f);
    const float g = std::tan(std::numbers::pi_v<float> * frequency / SampleRate);
    damping = 1 / (0.7f + 18 * resonance * resonance);
    a1 = 1 / (1 + g * (g + damping));
    a2 = g * a1;
    a3 = g * a2;
}

void Mouth::Shape(float progress)
{
    // "iau" at 0.75 gives place 1.5, halfway from a to u, with the lowest frequency at 565 before
    // the throat divides it. Needs at least one vowel, since size() - 1 would wrap.
    const float place = Clamp01(progress) * static_cast<float>(vowels_.size() - 1);
    const auto index = std::min(static_cast<size_t>(place), vowels_.size() - 1);
    const Vowel& from = VowelOf(vowels_[index]);
    const Vowel& to = VowelOf(vowels_[std::min(index + 1, vowels_.size() - 1)]);
    const float part = place - static_cast<float>(index);
    for (int i = 0; i < Formants; ++i) {
        shapes_[i] = FilterShape(Lerp(from.frequency[i], to.frequency[i], part) / throat_, 0.6f);
        gains_[i] = 3 * Lerp(from.gain[i], to.gain[i], part);
    }
}

float Mouth::Run(float input, int channel)
{
    float sum = 0;
    for (int i = 0; i < Formants; ++i)
        sum += gains_[i] * states_[channel][i].Run(input, shapes_[i], Filter::Band);
    return sum;
}

} // namespace Engine
