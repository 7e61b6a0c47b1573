#pragma once

#include <cstdint>

namespace Engine {

// The clocks. All of them stand still within a frame.
class Time
{
public:
    static constexpr double FrameSeconds = 1.0 / 60.0;

    // Game time: what the time scale slows and stops.
    float Delta() const { return delta_; }
    double Game() const { return game_; }
    // Real time since the start, time asleep included: every frame adds 1/60 s whatever the scale.
    float UnscaledDelta() const { return unscaledDelta_; }
    double Real() const { return real_; }
    uint64_t FrameNumber() const { return frame_; }

    float Scale() const { return scale_; }
    void SetScale(float scale) { scale_ = scale < 0 ? 0 : scale; }

    // Real seconds that passed without frames (a suspended machine); the next frame accounts for them.
    void Skip(double seconds) { skipped_ += seconds; }

private:
    friend class World;
    void Advance();

    float delta_ = 0, unscaledDelta_ = 0, scale_ = 1;
    double game_ = 0, real_ = 0, skipped_ = 0, physicsDebt_ = 0;
    uint64_t frame_ = 0;
};

} // namespace Engine
