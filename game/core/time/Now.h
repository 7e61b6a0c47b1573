#pragma once

#include "game/core/ServiceProvider.h"
#include "game/core/time/ITimeService.h"

namespace Tovak {

// By the game's clock.
inline DateTime Now()
{
    return Service<ITimeService>().GetCurrentTime();
}

} // namespace Tovak
