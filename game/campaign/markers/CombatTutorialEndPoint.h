#pragma once

#include "game/campaign/markers/Tracked.h"

namespace Tovak {

// Where the hero walks to when he has learned to fight.
class CombatTutorialEndPoint : public TrackedWhileEnabled<CombatTutorialEndPoint>
{
};

} // namespace Tovak
