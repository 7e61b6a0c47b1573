#pragma once

#include "engine/math/Math.h"

#include <optional>

namespace Tovak {

// A walkable place, drawn within `radius` around a point; none when there is none near it.
std::optional<Engine::Vec3> DrawSpawnPlace(Engine::Vec3 around, float radius);

} // namespace Tovak
