/*
 * Mixes sounds into one stereo buffer on the drawing thread, from lists that the game's thread
 * hands over. Submit and TakeSubmitted exchange those lists under the mutex; playing_, which keeps
 * each voice's place and gain from block to block, is touched by Mix and its helpers alone. Mix
 * takes the newest list, clears the buffer, adds the voices through MixVoice, and has Limit bring
 * the sum into range. Replaced states go back through discarded_ and are let go in a later Submit.
 */
#include "engine/audio/VoiceMixer.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace Engine {

namespace {

constexpr size_t Patience = SampleRate; // frames that the game may let pass before all fades
constexpr float Ceiling = 0.97f;

// A stretch of one sound that is read without a stop.
struct Run
{
    double frame, step;
    size_t count;
    float left, right, leftStep, rightStep;
};

// Reads between two frames in a straight line: at frame 10.25, with neighbours 100 and 200, it
// gives 125 before scaling. So the frame after the last position is read too. With one channel,
// Channels - 1 is 0 and both sides get the same sample.
template <int Channels> void AddChannels(const int16_t* data, Run run, float* stereo)
{
    constexpr float Unit = 1.0f / 32768;
    for (size_t i = 0; i < run.count; ++i) {
        const auto at = static_cast<size_t>(run.frame);
        const auto part = static_cast<float>(run.frame - static_cast<double>(at));
        const int16_t* here = data + at * Channels;
        const auto read = [=](int channel) {
            const float a = here[channel], b = here[channel + Channels];
            return (a + part * (b - a)) * Unit;
        };
        stereo[2 * i] += read(0) * run.left;
        stereo[2 * i + 1] += read(Channels - 1) * run.right;
        run.left += run.leftStep;
        run.right += run.rightStep;
        run.frame += run.step;
    }
}

void Add(const Samples& samples, const Run& run, float* stereo)
{
    if (samples.channels == 1)
        AddChannels<1>(samples.data.data(), run, stereo);
    else
        AddChannels<2>(samples.data.data(), run, stereo);
}

} // namespace

void VoiceMixer::Submit(std::vector<VoiceState> voices)
{
    // Declared outside the locked block, so that whatever it frees is freed after the mutex is
    // released and the drawing thread does not wait for it.
    std::vector<VoiceState> old;
    {
        const std::lock_guard lock(mutex_);
        // A list that was not yet taken comes back in voices and is dropped: only the newest
        // counts.
        std::swap(submitted_, voices);
        isNew_ = true;
        old.swap(discarded_);
    }
}

void VoiceMixer::TakeSubmitted()
{
    std::vector<VoiceState> now;
    {
        const std::lock_guard lock(mutex_);
        if (!isNew_)
            return;
        isNew_ = false;
        now.swap(submitted_);
    }
    framesWithoutGame_ = 0;
    std::vector<VoiceState> done;
    for (auto& [number, voice] : playing_)
        voice.wanted = false;
    for (VoiceState& state : now) {
        const auto [found, isNew] = playing_.try_emplace(state.number);
        Playing& voice = found->second;
        if (isNew) {
            // Later positions are ignored; from here on MixVoice alone moves the frame.
            voice.frame = state.position * SampleRate;
            // From the first sample on: a swelling start would blunt a hit.
            voice.left = state.left;
            voice.right = state.right;
        }
        // After the swap, state holds the voice's former description, or one without samples if
        // the voice is new. Its samples go to done, not to be freed on this thread.
        std::swap(voice.state, state);
        voice.wanted = true;
        if (state.samples)
            done.push_back(std::move(state));
    }
    for (auto entry = playing_.begin(); entry != playing_.end();) {
        Playing& voice = entry->second;
        // One that was stopped in mid-sound gets one more round, in which it fades.
        if (voice.wanted || (!voice.ended && voice.left + voice.right > 0)) {
            ++entry;
            continue;
        }
        done.push_back(std::move(voice.state));
        entry = playing_.erase(entry);
    }
    const std::lock_guard lock(mutex_);
    std::move(done.begin(), done.end(), std::back_inserter(discarded_));
}

void VoiceMixer::Mix(float* stereo, size_t frames)
{
    TakeSubmitted();
    std::fill(stereo, stereo + 2 * frames, 0.0f);
    framesWithoutGame_ += frames;
    const bool hangs = framesWithoutGame_ > Patience;
    for (auto& [number, voice] : playing_) {
        if (!voice.wanted || hangs)
            voice.state.left = voice.state.right = 0;
        if (!hangs || voice.left + voice.right > 0)
            MixVoice(voice, stereo, frames);
    }

    Limit(stereo, frames);
}

// Too loud a block is turned down within a millisecond, and comes up again over half a second.
void VoiceMixer::Limit(float* stereo, size_t frames)
{
    float peak = 0;
    for (size_t i = 0; i < 2 * frames; ++i)
        peak = std::max(peak, std::abs(stereo[i]));
    const float wanted = peak > Ceiling ? Ceiling / peak : 1;
    if (wanted == 1 && limit_ == 1)
        return;
    // Going down, the whole way is split over a millisecond: a peak of 1.94 wants 0.5, so each
    // frame takes off 0.5 / (SampleRate / 1000). Going up, the pace is fixed, so from 0.5 to 1
    // takes a quarter of a second.
    const float step = wanted < limit_ ? (wanted - limit_) / (SampleRate / 1000) : 2.0f / SampleRate;
    for (size_t i = 0; i < frames; ++i) {
        limit_ = step < 0 ? std::max(wanted, limit_ + step) : std::min(wanted, limit_ + step);
        // The clamp catches what is still too loud while limit_ is on its way down.
        stereo[2 * i] = std::clamp(stereo[2 * i] * limit_, -1.0f, 1.0f);
        stereo[2 * i + 1] = std::clamp(stereo[2 * i + 1] * limit_, -1.0f, 1.0f);
    }
}

void VoiceMixer::MixVoice(Playing& voice, float* stereo, size_t frames)
{
    const VoiceState& state = voice.state;
    const Samples& samples = *state.samples;
    const size_t end = state.loop ? samples.loopFrames : samples.frames;
    const size_t ready = samples.ready.load(std::memory_order_acquire);
    // While samples are still being made, the last ready frame is held back, because reading
    // between frames needs the one behind it.
    const size_t playable =
        std::min(end, ready == samples.frames ? ready : ready - std::min<size_t>(ready, 1));

    Run run;
    run.step = state.pitch;
    run.left = voice.left;
    run.right = voice.right;
    // Gains move evenly over the block from where the last one ended to what is wanted now, so
    // that a change or a stop does not click.
    run.leftStep = (state.left - voice.left) / static_cast<float>(frames);
    run.rightStep = (state.right - voice.right) / static_cast<float>(frames);
    voice.left = state.left;
    voice.right = state.right;

    for (size_t done = 0; done < frames && !voice.ended;) {
        if (voice.frame >= static_cast<double>(end)) {
            // An empty loop ends as well; otherwise fmod would divide by 0.
            voice.ended = !state.loop || end == 0;
            voice.wentRound = true;
            voice.frame = voice.ended ? 0 : std::fmod(voice.frame, static_cast<double>(end));
            continue;
        }
        if (voice.frame >= static_cast<double>(playable))
            break; // still being made: wait here
        // Steps until the frame reaches playable: from 98.5 to 100 at a pitch of 0.5 it is 3. A
        // pitch of 0 gives infinity, which must not be cast to a whole number, so the rest of the
        // block is used.
        const double steps = std::ceil((static_cast<double>(playable) - voice.frame) / run.step);
        run.count = std::min(frames - done, steps < 1e9 ? static_cast<size_t>(steps) : frames);
        run.frame = voice.frame;
        Add(samples, run, stereo + 2 * done);
        // What rang at the loop's end goes on ringing over its beginning.
        if (state.loop && voice.wentRound && ready == samples.frames) {
            // The tail starts one loop length further on, with the same gains. With 1200 frames, a
            // loop of 1000 and the voice at 50, it reads from 1050 and has 150 frames left at a
            // pitch of 1.
            Run tail = run;
            tail.frame += static_cast<double>(end);
            const double left = std::ceil((static_cast<double>(samples.frames) - tail.frame) / run.step);
            if (left > 0) {
                tail.count = std::min(tail.count, static_cast<size_t>(left));
                Add(samples, tail, stereo + 2 * done);
            }
        }
        done += run.count;
        voice.frame += run.step * static_cast<double>(run.count);
        run.left += run.leftStep * static_cast<float>(run.count);
        run.right += run.rightStep * static_cast<float>(run.count);
    }
}

} // namespace Engine
