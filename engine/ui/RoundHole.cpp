/*
 * Gives the brush a square about the rectangle's middle whose inscribed circle meets the corners:
 * 60 by 80 gives radius 50.
 */
#include "engine/ui/RoundHole.h"

#include "engine/ui/Brush.h"

namespace Engine {

namespace {
const RegisterComponent<RoundHole> registration("RoundHole");
}

void RoundHole::Draw(Brush& brush, const Area& area) const
{
    const Vec2 radius(glm::length(area.Size()) / 2);
    brush.Around({area.Center() - radius, area.Center() + radius});
}

} // namespace Engine
