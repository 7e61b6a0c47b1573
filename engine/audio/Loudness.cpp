/*
 * Measures the loudest tenth of a second of a sound as the ear weighs it. Samples pass through two
 * filters in a row, their squares are summed in short parts, and a window slides over those parts.
 */
#include "engine/audio/Loudness.h"

#include "engine/audio/Samples.h"

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {

// Filters of the recommendation for 48,000 samples a second.
class Weight
{
public:
    double Run(double input)
    {
        return Pass(high_,
                    Pass(shelf_, input, 1.53512485958697, -2.69169618940638, 1.19839281085285,
                         -1.69065929318241, 0.73248077421585),
                    1, -2, 1, -1.99004745483398, 0.99007225036621);
    }

private:
    struct State
    {
        double a = 0, b = 0;
    };
    // One second-order filter step; the two state values carry what earlier samples still add, so
    // samples must come in order.
    static double Pass(State& state, double in, double b0, double b1, double b2, double a1, double a2)
    {
        const double out = b0 * in + state.a;
        state.a = b1 * in - a1 * out + state.b;
        state.b = b2 * in - a2 * out;
        return out;
    }
    State shelf_, high_;
};

} // namespace

float LoudestMoment(std::span<const float> samples)
{
    constexpr size_t Part = SampleRate / 100, Window = 10 * Part;
    static_assert(SampleRate == 48000, "the weights are made for this rate");
    // One part more takes the remainder, and keeps the list from being empty without samples.
    std::vector<double> parts(samples.size() / Part + 1);
    Weight weight;
    for (size_t i = 0; i < samples.size(); ++i) {
        const double value = weight.Run(samples[i]);
        parts[i / Part] += value * value;
    }
    double loudest = 0;
    for (size_t i = 0; i < parts.size(); ++i) {
        double sum = 0;
        for (size_t j = i; j < std::min(i + Window / Part, parts.size()); ++j)
            sum += parts[j];
        loudest = std::max(loudest, sum);
    }
    // The divisor is the full window even for shorter sounds: a steady tone of 0.05 seconds
    // measures about 0.71 of a long one.
    return static_cast<float>(std::sqrt(loudest / Window));
}

} // namespace Engine
