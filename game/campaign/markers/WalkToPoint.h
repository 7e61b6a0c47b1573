#pragma once

#include "game/campaign/markers/PropPoint.h"
#include "game/campaign/markers/Tracked.h"

namespace Tovak {

// A place that the companion walks to when a sub-map begins.
class WalkToPoint : public TrackedWhileEnabled<WalkToPoint, MovingPropPoint>
{
};

} // namespace Tovak
