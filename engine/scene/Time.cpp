#include "engine/scene/Time.h"

namespace Engine {

void Time::Advance()
{
    ++frame_;
    const double real = FrameSeconds + skipped_;
    skipped_ = 0;
    real_ += real;
    unscaledDelta_ = static_cast<float>(real);
    delta_ = static_cast<float>(FrameSeconds) * scale_;
    game_ += FrameSeconds * scale_;
}

} // namespace Engine
