#pragma once

#include "engine/ui/Label.h"

namespace Tovak {

// The points beside their trophy; neither for a player who has none yet.
inline void ShowRankPoints(Engine::Label& text, int points)
{
    text.SetText(std::to_string(points));
    text.Object().Parent()->SetActive(points > 0);
}

} // namespace Tovak
