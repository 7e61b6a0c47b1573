#pragma once

#include "game/campaign/markers/PropPoint.h"
#include "game/campaign/markers/Tracked.h"

namespace Tovak {

// A place that the companion strolls to.
class WanderPoint : public TrackedWhileEnabled<WanderPoint, PropPoint>
{
public:
    int Index = 0;
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
