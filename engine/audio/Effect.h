#pragma once

#include "engine/audio/Sound.h"
#include "engine/audio/SoundLayer.h"

namespace Engine {

// A short sound made of layers. However it is made, it comes out as loud as `level` says.
class Effect : public Sound
{
public:
    void Describe(Fields& fields) override;
    double Seconds() const override;
    double LoopSeconds() const override { return loopTime_ > 0 ? loopTime_ : Seconds(); }
    float Variation() const override { return variation_; }
    Rendering BeginRendering() const override;

private:
    std::vector<SoundLayer> layers_;
    float level_ = -18; // decibels of its loudest moment, as the ear weighs it; −12 is a heavy blow
    float echo_ = 0;    // 0 … 1
    float echoTime_ = 0.12f;
    float room_ = 0, roomTime_ = 0.6f; // 0 … 1, seconds
    float variation_ = 0;
    float loopTime_ = 0; // seconds; 0 loops the whole
};

} // namespace Engine
