/*
 * Renders a layer into a stereo buffer, once for each repeat, in blocks of up to 16 frames. For
 * each block the oscillators are summed, then distorted, filtered, spoken through vowels and
 * growled as far as the layer asks for it, and added under a gain that glides from frame to frame.
 * Oscillators, filters and flutter carry their state along, so blocks must be made in order.
 * Describe checks the curves because the rendering reads them without looking for empty or
 * unsorted ones.
 */
#include "engine/audio/SoundLayer.h"

#include "engine/audio/Oscillator.h"
#include "engine/audio/Samples.h"
#include "engine/audio/Tone.h"
#include "engine/content/Fields.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace Engine {

namespace {

constexpr size_t Step = 16; // frames over which pitch, filter and colour stay the same

float Semitones(float count)
{
    return std::exp2(count / 12);
}

// What a layer does while it sounds, for one of its repeats.
class Rendering
{
public:
    Rendering(const SoundLayer& layer, float pitch, float hold, float volume, uint32_t seed)
        : layer_(layer), pitch_(pitch), hold_(hold), volume_(volume), random_(seed),
          mouth_(layer.vowels, layer.throat)
    {
        const int count = std::clamp(layer.unison, 1, MostVoices);
        // With a single voice in the middle both sides are alike, so only the left one is coloured
        // and Add uses it twice.
        const bool isWide = count > 1 || layer.pan != 0;
        channels_ = isWide ? 2 : 1;
        for (int i = 0; i < count; ++i) {
            // Runs from -1 to 1: three voices with a spread of 0.2 are detuned by -0.1, 0 and 0.1
            // semitones.
            const float aside = count == 1 ? 0 : 2.0f * i / (count - 1) - 1;
            Voice voice;
            voice.detune = Semitones(aside * layer.spread / 2);
            const float pan = std::clamp(layer.pan + aside * 0.7f, -1.0f, 1.0f);
            // Detuned voices add up in power rather than height, so four of them get half the
            // height each.
            const float share = 1 / std::sqrt(static_cast<float>(count));
            voice.left = std::sqrt(1 - pan) * share;
            voice.right = std::sqrt(1 + pan) * share;
            voice.oscillator.Start(layer.wave, random_, count > 1);
            // A plucked string takes its brightness from `cutoff` here, at the stroke; Colour
            // therefore leaves the filter out for it.
            if (layer.wave == Wave::Pluck)
                voice.oscillator.Strike(FrequencyAt(0) * voice.detune, GlideAt(layer.cutoff, 0), random_);
            voices_.push_back(std::move(voice));
        }
    }

    void Add(StereoBuffer& sound, size_t at, size_t frames)
    {
        float gain = GainAt(0);
        for (size_t done = 0; done < frames; done += Step) {
            const size_t count = std::min(Step, frames - done);
            const float time = static_cast<float>(done) / SampleRate;
            const float nextGain = GainAt(time + static_cast<float>(count) / SampleRate);
            MakeWaves(time, count);
            Colour(time, count);
            const float step = (nextGain - gain) / static_cast<float>(count);
            for (size_t i = 0; i < count; ++i, gain += step) {
                sound.left[at + done + i] += left_[i] * gain;
                sound.right[at + done + i] += (channels_ == 2 ? right_[i] : left_[i]) * gain;
            }
            gain = nextGain;
        }
    }

private:
    static constexpr int MostVoices = 9;

    float FrequencyAt(float time) const
    {
        float frequency = GlideAt(layer_.pitch, time) * pitch_;
        if (layer_.vibrato > 0) // sets in gently, as a singer's does
            frequency *=
                Semitones(layer_.vibrato * std::min(1.0f, time * 4) * SineOf(time * layer_.vibratoRate));
        return frequency;
    }

    float GainAt(float time) const
    {
        float gain = FadeAt(layer_.loudness, time) * volume_ * layer_.volume;
        if (time > hold_) {
            // Squared, so it falls fast and ends softly: halfway through the release a quarter is
            // left. The lower bound avoids a division by zero.
            const float left = 1 - (time - hold_) / std::max(layer_.release, 0.002f);
            gain *= left > 0 ? left * left : 0;
        }
        return gain;
    }

    void MakeWaves(float time, size_t count)
    {
        const float frequency = FrequencyAt(time);
        // FadeAt reads the curve's first value, so an empty one mustn't reach it.
        const float bend = layer_.modulation.empty() ? 0 : FadeAt(layer_.modulation, time);
        left_.fill(0);
        right_.fill(0);
        for (Voice& voice : voices_) {
            std::array<float, Step> wave;
            voice.oscillator.Make(wave.data(), count, frequency * voice.detune, bend, layer_.modulationRatio,
                                  random_);
            for (size_t i = 0; i < count; ++i) {
                left_[i] += wave[i] * voice.left;
                right_[i] += wave[i] * voice.right;
            }
        }
    }

    // Distortion comes before the filter, so that the filter also shapes the overtones it adds.
    void Colour(float time, size_t count)
    {
        if (layer_.drive > 0) {
            const float amount = 1 + 15 * layer_.drive * layer_.drive;
            // Brings an input of 1 back to 1, while quieter values are raised; a drive of 0.5
            // gives an amount of 4.75.
            const float makeUp = 1 / std::tanh(amount);
            Both(count, [=](float& value, int) { value = std::tanh(value * amount) * makeUp; });
        }
        if (layer_.filter != Filter::None && layer_.wave != Wave::Pluck) {
            const FilterShape shape(GlideAt(layer_.cutoff, time), layer_.resonance);
            const Filter kind = layer_.filter;
            Both(count,
                 [&](float& value, int channel) { value = filters_[channel].Run(value, shape, kind); });
        }
        if (mouth_.Speaks()) {
            // Vowels are spread over the held time: "ao" held for 0.6 s is halfway between the two
            // at 0.3 s. Shape stays on the last one during the release.
            mouth_.Shape(time / std::max(hold_, 0.01f));
            Both(count, [&](float& value, int channel) { value = mouth_.Run(value, channel); });
        }
        if (layer_.growl > 0) {
            // A throat doesn't flutter evenly.
            flutter_ +=
                layer_.growlRate * (1 + 0.5f * random_.Value()) * static_cast<float>(count) / SampleRate;
            const float target = 1 - layer_.growl * (0.5f + 0.5f * SineOf(flutter_));
            // Glides from the factor that the last block ended with to the new one, which lies
            // between 1 - growl and 1, so that no step is heard.
            const float step = (target - growl_) / static_cast<float>(count);
            const float from = growl_;
            for (size_t i = 0; i < count; ++i) {
                left_[i] *= from + step * static_cast<float>(i);
                right_[i] *= from + step * static_cast<float>(i);
            }
            growl_ = target;
        }
    }

    template <class Call> void Both(size_t count, Call call)
    {
        for (size_t i = 0; i < count; ++i)
            call(left_[i], 0);
        if (channels_ == 2)
            for (size_t i = 0; i < count; ++i)
                call(right_[i], 1);
    }

    struct Voice
    {
        Oscillator oscillator;
        float detune, left, right;
    };
    // A reference, so the layer must outlive this; RenderLayer makes and uses each one within a
    // single statement.
    const SoundLayer& layer_;
    const float pitch_, hold_, volume_;
    NoiseSource random_;
    Mouth mouth_;
    std::vector<Voice> voices_;
    int channels_;
    std::array<float, Step> left_, right_;
    std::array<FilterState, 2> filters_;
    float flutter_ = 0, growl_ = 1;
};

} // namespace

void SoundLayer::Describe(Fields& fields)
{
    fields("wave", wave)("start", start)("volume", volume)("pan", pan)("pitch", pitch);
    fields("loudness", loudness)("release", release)("unison", unison)("spread", spread);
    fields("vibrato", vibrato)("vibratoRate", vibratoRate)("modulation", modulation);
    fields("modulationRatio", modulationRatio)("filter", filter)("cutoff", cutoff)("resonance", resonance);
    fields("vowels", vowels)("throat", throat)("growl", growl)("growlRate", growlRate)("drive", drive);
    fields("repeats", repeats)("interval", interval);

    const auto rises = [](const Contour& curve) {
        // Equal times pass, and make the curve jump.
        return std::is_sorted(curve.begin(), curve.end(), [](Vec2 a, Vec2 b) { return a.x < b.x; });
    };
    // GlideAt divides values and raises the ratio to a power, so pitch and cutoff can't touch 0;
    // loudness goes through FadeAt and may.
    const auto isPositive = [](const Contour& curve) {
        return !curve.empty() && std::all_of(curve.begin(), curve.end(), [](Vec2 v) { return v.y > 0; });
    };
    fields.Check(isPositive(pitch) && rises(pitch), "pitch", "rising times, values above 0");
    fields.Check(isPositive(cutoff) && rises(cutoff), "cutoff", "rising times, values above 0");
    fields.Check(!loudness.empty() && rises(loudness), "loudness", "rising times");
    fields.Check(vowels.find_first_not_of("aeiou") == std::string::npos, "vowels", "letters of \"aeiou\"");
    fields.Check(throat > 0, "throat", "more than 0");
    fields.Check(repeats >= 1 && interval > 0, "repeats", "1 or more, at an interval above 0");
}

float SoundLayer::Seconds(float hold) const
{
    const float held = hold + release;
    // A loudness that ends at 0 can silence the layer before the release does. The default one,
    // held for 1 s, lasts 0.2 s; three repeats 0.1 s apart make 0.4 s.
    const float sounding = loudness.back().y == 0 ? std::min(loudness.back().x, held) : held;
    return start + interval * static_cast<float>(repeats - 1) + sounding;
}

void RenderLayer(const SoundLayer& layer, float pitch, float hold, float volume, uint32_t seed,
                 StereoBuffer& sound, size_t at)
{
    // Taking the start and the gaps off again leaves the length of one repeat.
    const float once =
        layer.Seconds(hold) - layer.start - layer.interval * static_cast<float>(layer.repeats - 1);
    const auto frames = static_cast<size_t>(once * SampleRate);
    for (int i = 0; i < layer.repeats; ++i) {
        const float start = layer.start + layer.interval * static_cast<float>(i);
        const size_t from = at + static_cast<size_t>(start * SampleRate);
        sound.Grow(from + frames);
        // Each repeat starts afresh, with a seed of its own so that its noise differs. Repeats
        // longer than the interval overlap and add up.
        Rendering(layer, pitch, hold, volume, seed + 7919u * static_cast<uint32_t>(i))
            .Add(sound, from, frames);
    }
}

} // namespace Engine
