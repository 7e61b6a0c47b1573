#pragma once

#include "game/campaign/markers/PropPoint.h"
#include "game/campaign/markers/Tracked.h"

namespace Tovak {

// Where hero and companion walk to when a sub-map begins.
class WalkToPoint : public TrackedWhileEnabled<WalkToPoint, MovingPropPoint>
{
};

} // namespace Tovak
