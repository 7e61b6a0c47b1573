// The small parts that colour a sound: filters, a speaking mouth, values over time.
#pragma once

#include "engine/audio/SoundLayer.h"

#include <array>

namespace Engine {

float FadeAt(const Contour& curve, float time);  // rises evenly, falls quickly first: as things die away
float GlideAt(const Contour& curve, float time); // even to the ear: for pitches and filters; values above 0

// What a filter does until its frequency changes.
struct FilterShape
{
    FilterShape() = default;
    FilterShape(float cutoff, float resonance);
    float damping = 1, a1 = 0, a2 = 0, a3 = 0;
};

struct FilterState
{
    float first = 0, second = 0;

    float Run(float input, const FilterShape& shape, Filter kind)
    {
        const float rest = input - second;
        const float band = shape.a1 * first + shape.a2 * rest;
        const float low = second + shape.a2 * first + shape.a3 * rest;
        first = 2 * band - first;
        second = 2 * low - second;
        switch (kind) {
        case Filter::Low:
            return low;
        case Filter::High:
            return input - shape.damping * band - low;
        case Filter::Band:
            return shape.damping * band;
        case Filter::None:
            break;
        }
        return input;
    }
};

// Lets a buzz or a hiss sound like vowels, one gliding into the next.
class Mouth
{
public:
    Mouth(const std::string& vowels, float throat) : vowels_(vowels), throat_(throat) {}
    bool Speaks() const { return !vowels_.empty(); }
    void Shape(float progress); // 0 at the first vowel, 1 at the last
    float Run(float input, int channel);

private:
    static constexpr int Formants = 3;
    const std::string& vowels_;
    const float throat_;
    std::array<FilterShape, Formants> shapes_;
    std::array<float, Formants> gains_{};
    std::array<std::array<FilterState, Formants>, 2> states_;
};

} // namespace Engine
