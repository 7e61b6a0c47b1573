#pragma once

#include "game/campaign/markers/Tracked.h"

namespace Tovak {

// Where the camera stands when a map begins.
class CameraStartPoint : public TrackedWhileEnabled<CameraStartPoint>
{
};

} // namespace Tovak
