#pragma once

#include "engine/math/Math.h"

#include <cstdint>

namespace Engine {

// The game's one source of chance; the same seed gives the same game.
class Random
{
public:
    explicit Random(uint64_t seed = 1) { Seed(seed); }
    void Seed(uint64_t seed);

    int Int(int from, int below);      // the upper bound is never drawn; equal bounds give the bound
    float Float(float from, float to); // both ends may be drawn
    float Unit() { return Float(0, 1); }
    Vec3 InSphere();
    Vec3 OnSphere();
    uint32_t Bits();

private:
    uint64_t state_;
};

} // namespace Engine
