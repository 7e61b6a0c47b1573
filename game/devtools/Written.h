/*
 * Spells vectors as text in brackets. For floating-point components std::to_string writes six
 * decimals, so 1 and 2.5 give "(1.000000, 2.500000)".
 */
#pragma once

#include "engine/math/Math.h"

#include <string>

namespace Tovak {

inline std::string Written(Engine::Vec2 v)
{
    return "(" + std::to_string(v.x) + ", " + std::to_string(v.y) + ")";
}

inline std::string Written(Engine::Vec3 v)
{
    return "(" + std::to_string(v.x) + ", " + std::to_string(v.y) + ", " + std::to_string(v.z) + ")";
}

} // namespace Tovak
