#pragma once

#include "engine/math/Math.h"

namespace Engine {

// As the shaders take colours: a byte for each part, red first.
inline uint32_t Packed(Color color)
{
    const auto byte = [](float part) { return static_cast<uint32_t>(Clamp01(part) * 255 + 0.5f); };
    return byte(color.r) | byte(color.g) << 8 | byte(color.b) << 16 | byte(color.a) << 24;
}

inline Color Mixed(Color a, Color b, float t)
{
    return {Lerp(a.r, b.r, t), Lerp(a.g, b.g, t), Lerp(a.b, b.b, t), Lerp(a.a, b.a, t)};
}

} // namespace Engine
