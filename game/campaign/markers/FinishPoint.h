#pragma once

#include "game/campaign/markers/PropPoint.h"
#include "game/campaign/markers/Tracked.h"

namespace Tovak {

// Where units walk to when a sub-map is won.
class FinishPoint : public TrackedWhileEnabled<FinishPoint, PropPoint>
{
};

class DazuFinishPoint : public TrackedWhileEnabled<DazuFinishPoint, PropPoint>
{
};

class DizFinishPoint : public TrackedWhileEnabled<DizFinishPoint, PropPoint>
{
};

} // namespace Tovak
