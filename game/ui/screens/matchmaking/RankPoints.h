#pragma once

#include "engine/ui/Label.h"

namespace Tovak {

// The points beside their trophy; a dash for a player who has none yet.
inline void ShowRankPoints(Engine::Label& text, int points)
{
    text.SetText(points > 0 ? std::to_string(points) : "-");
}

} // namespace Tovak
