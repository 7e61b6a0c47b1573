#include "engine/scene/Random.h"

#include <cmath>

namespace Engine {

void Random::Seed(uint64_t seed)
{
    state_ = seed;
    Bits();
}

// A 64-bit counter, mixed until every bit depends on every other.
uint32_t Random::Bits()
{
    state_ += 0x9E3779B97F4A7C15u;
    uint64_t mixed = state_;
    mixed = (mixed ^ mixed >> 30) * 0xBF58476D1CE4E5B9u;
    mixed = (mixed ^ mixed >> 27) * 0x94D049BB133111EBu;
    return static_cast<uint32_t>((mixed ^ mixed >> 31) >> 32);
}

int Random::Int(int from, int below)
{
    if (below <= from)
        return from;
    const uint64_t range = static_cast<uint64_t>(static_cast<int64_t>(below) - from);
    return static_cast<int>(from + static_cast<int64_t>(Bits() * range >> 32));
}

float Random::Float(float from, float to)
{
    const float unit = static_cast<float>(Bits() >> 8) / 16777215.0f;
    return from + (to - from) * unit;
}

Vec3 Random::OnSphere()
{
    const float height = Float(-1, 1);
    const float angle = Float(0, 6.2831853f);
    const float radius = std::sqrt(1 - height * height);
    return {radius * std::cos(angle), height, radius * std::sin(angle)};
}

Vec3 Random::InSphere()
{
    return OnSphere() * std::cbrt(Unit());
}

} // namespace Engine
