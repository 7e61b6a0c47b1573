/*
 * Turns layers of sound into one finished mono effect. Rendering mixes the layers, adds echo and
 * room, measures the loudest moment and scales everything to the wanted level. As that gain
 * depends on the whole sound, no frame is released before the last is done.
 */
#include "engine/audio/Effect.h"

#include "engine/audio/Loudness.h"
#include "engine/audio/Room.h"
#include "engine/audio/Samples.h"
#include "engine/content/Fields.h"

#include <algorithm>
#include <cmath>

namespace Engine {

const RegisterAsset<Effect> registration("Effect");

void Effect::Describe(Fields& fields)
{
    fields("layers", layers_)("level", level_)("echo", echo_)("echoTime", echoTime_);
    fields("room", room_)("roomTime", roomTime_)("loopTime", loopTime_)("variation", variation_);
    fields.Check(level_ >= -60 && level_ <= -6, "level", "−60 … −6 decibels");
    fields.Check(loopTime_ >= 0, "loopTime", "0 or more seconds");
}

double Effect::Seconds() const
{
    float end = 0;
    for (const SoundLayer& layer : layers_)
        end = std::max(end, layer.Seconds(layer.Hold()));
    // Five echoes at half feedback leave little to hear; an echo time of 0.12 seconds adds 0.6.
    // Echo and room overlap, so the longer one counts.
    const float tail = std::max(echo_ > 0 ? 5 * echoTime_ : 0, room_ > 0 ? roomTime_ : 0);
    return std::max(end + tail, loopTime_);
}

Sound::Rendering Effect::BeginRendering() const
{
    // The settings are copied, so the rendering doesn't reach back into the asset.
    return [layers = layers_, level = level_, echo = echo_, echoTime = echoTime_, room = room_,
            roomTime = roomTime_](Samples& samples) {
        samples.Allocate();
        StereoBuffer sound;
        sound.Grow(samples.frames);
        // Each layer gets its own seed: their noise differs, yet is the same in every run.
        uint32_t seed = 1;
        for (const SoundLayer& layer : layers)
            RenderLayer(layer, 1, layer.Hold(), 1, seed++, sound, 0);

        std::vector<float>& mono = sound.left;
        mono.resize(samples.frames);
        if (echo > 0 || room > 0) {
            Room walls(roomTime, echoTime, 0.5f);
            for (float& value : mono) {
                const float echoed = value + echo * walls.RunEcho(value, value).left;
                value = echoed + room * walls.RunRoom(echoed).left;
            }
        }

        const float loudest = LoudestMoment(mono);
        // Level −18 asks for 0.126; a loudest moment of 0.25 then gives a gain of about 0.5. Near
        // silence the gain is 0 instead of a huge quotient.
        const float gain = loudest > 1e-6f ? std::pow(10.0f, level / 20) / loudest : 0;
        for (size_t i = 0; i < samples.frames; ++i) {
            // Peaks above 0.7 are rounded off; they make a blow heard, not loud.
            float value = mono[i] * gain;
            // A value of 1 comes out as about 0.92, and none exceeds 0.97, so the 16 bits can't
            // overflow.
            const float over = std::abs(value) - 0.7f;
            if (over > 0)
                value = std::copysign(0.7f + 0.27f * std::tanh(over / 0.27f), value);
            samples.data[i] = static_cast<int16_t>(std::lround(value * 32767));
        }
        samples.ready.store(samples.frames, std::memory_order_release);
        return true;
    };
}

} // namespace Engine
