#pragma once

#include "engine/net/line/LineQuality.h"
#include "engine/scene/System.h"

namespace Engine {

// How the way from a world to its matches is, where somebody wants to try that out.
class LineConditions : public System
{
public:
    bool isSimulated = false; // read when a match begins

    const LineQuality& Quality() const { return quality_; }
    bool IsCut() const { return cut_; }
    void Set(LineQuality quality)
    {
        quality_ = quality;
        cut_ = false;
    }
    void Cut() { cut_ = true; }

private:
    LineQuality quality_;
    bool cut_ = false;
};

} // namespace Engine
