#include "engine/ui/RoundHole.h"

#include "engine/ui/Brush.h"

namespace Engine {

namespace {
const RegisterComponent<RoundHole> registration("RoundHole");
}

void RoundHole::Draw(Brush& brush, const Area& area) const
{
    brush.Around(area);
}

} // namespace Engine
