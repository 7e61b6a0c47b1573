#pragma once

#include "engine/audio/Samples.h"

#include <cstdint>
#include <memory>
#include <mutex>
#include <unordered_map>
#include <vector>

namespace Engine {

// One sound that is to be heard, as the game last described it.
struct VoiceState
{
    uint64_t number; // the same over its life
    std::shared_ptr<const Samples> samples;
    double position; // seconds; only looked at when the voice is new
    float left, right;
    float pitch;
    bool loop;
};

// Turns the voices into one stream. The game submits all of them each frame; the sound device draws from
// another thread. When the game hangs for long, the sound fades until it goes on.
class VoiceMixer
{
public:
    void Submit(std::vector<VoiceState> voices);
    void Mix(float* stereo, size_t frames); // frames of two samples, between −1 and 1

private:
    struct Playing
    {
        VoiceState state;
        double frame; // where it is, in frames of its samples
        float left = 0, right = 0;
        bool wanted = true;
        bool ended = false;
        bool wentRound = false;
    };
    void TakeSubmitted();
    static void MixVoice(Playing& voice, float* stereo, size_t frames);
    void Limit(float* stereo, size_t frames);

    std::mutex mutex_; // guards the next three; held only to exchange them
    std::vector<VoiceState> submitted_;
    std::vector<VoiceState> discarded_; // so that samples are freed by the game's thread
    bool isNew_ = false;

    std::unordered_map<uint64_t, Playing> playing_; // the drawing thread's own
    size_t framesWithoutGame_ = 0;
    float limit_ = 1;
};

} // namespace Engine
