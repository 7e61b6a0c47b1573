/*
 * Simulates a room with eight delay lines that feed each other, and a separate echo line that
 * swaps sides. Both are run once for every frame in order and return only the reflected sound, so
 * the caller mixes it with the dry one.
 */
#include "engine/audio/Room.h"

#include <algorithm>
#include <cmath>

namespace Engine {

// At least 0.01 seconds, or 480 frames, keeps the echo line from being empty, and feedback below 1
// lets the echoes die out.
Room::Room(float decay, float echoTime, float echoFeedback)
    : echoes_(static_cast<size_t>(std::max(echoTime, 0.01f) * SampleRate), Stereo{0, 0}),
      echoFeedback_(std::min(echoFeedback, 0.9f))
{
    // Lengths without a common divisor, so that the echoes don't pile up.
    constexpr std::array<size_t, Walls> lengths{1031, 1327, 1523, 1871, 2053, 2311, 2539, 2879};
    for (size_t i = 0; i < Walls; ++i) {
        walls_[i].delay.assign(lengths[i], 0);
        // Each line loses its share for its length, so all fade by 60 decibels in the decay time:
        // 1031 frames at 1 second keep 0.86 a round.
        walls_[i].keep =
            std::pow(0.001f, static_cast<float>(lengths[i]) / SampleRate / std::max(decay, 0.05f));
    }
}

Room::Stereo Room::RunRoom(float input)
{
    std::array<float, Walls> out;
    for (size_t i = 0; i < Walls; ++i) {
        Wall& wall = walls_[i];
        wall.soft += 0.45f * (wall.delay[wall.at] * wall.keep - wall.soft); // walls swallow the highs
        out[i] = wall.soft;
    }
    // Every wall throws back to every other, with no loss of its own.
    std::array<float, Walls> mixed = out;
    // Sums and differences over distances 1, 2 and 4 mix all eight; this needs a power of two.
    // Each round doubles the energy, which Share makes up for.
    for (size_t half = 1; half < Walls; half *= 2)
        for (size_t i = 0; i < Walls; ++i)
            if (!(i & half)) {
                const float a = mixed[i], b = mixed[i + half];
                mixed[i] = a + b;
                mixed[i + half] = a - b;
            }
    constexpr float Share = 0.35355339f; // 1/√8
    for (size_t i = 0; i < Walls; ++i) {
        Wall& wall = walls_[i];
        wall.delay[wall.at] = mixed[i] * Share + input;
        wall.at = wall.at + 1 == wall.delay.size() ? 0 : wall.at + 1;
    }
    return {(out[0] + out[2] - out[4] + out[6]) * 0.35f, (out[1] - out[3] + out[5] + out[7]) * 0.35f};
}

Room::Stereo Room::RunEcho(float left, float right)
{
    Stereo& slot = echoes_[echoAt_];
    echoAt_ = echoAt_ + 1 == echoes_.size() ? 0 : echoAt_ + 1;
    // A copy, as the slot is overwritten below.
    const Stereo heard = slot;
    echoSoft_.left += 0.4f * (heard.left - echoSoft_.left);
    echoSoft_.right += 0.4f * (heard.right - echoSoft_.right);
    slot = {left + echoSoft_.right * echoFeedback_, right + echoSoft_.left * echoFeedback_};
    return heard;
}

} // namespace Engine
