#pragma once

#include "engine/navigation/Navigation.h"

#include <optional>

namespace Tovak::WalkableGround {

Engine::AreaMask Mask();
// The place nearest to `point` that units can stand on, at most 6 metres away.
std::optional<Engine::Vec3> Nearest(Engine::Vec3 point);

} // namespace Tovak::WalkableGround
