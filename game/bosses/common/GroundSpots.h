#pragma once

#include "engine/math/Math.h"

#include <functional>
#include <span>

namespace Tovak::GroundSpots {

// Somebody can stand there, or a step beside it.
bool IsInMap(Engine::Vec3 spot);
// Whether one of the earlier spots is nearer than `distance`. The first of them doesn't count: it is the one
// that was aimed.
bool IsCrowded(Engine::Vec3 spot, std::span<const Engine::Vec3> earlier, float distance);
constexpr int MostDraws = 11; // for one spot of a volley
// Draws until a spot is good, as often as it may; then the last one has to do.
Engine::Vec3 Draw(int mostDraws, const std::function<Engine::Vec3()>& draw,
                  const std::function<bool(Engine::Vec3)>& isGood);

} // namespace Tovak::GroundSpots
