#pragma once

#include "engine/text/Localization.h"
#include "game/core/time/DateTime.h"

namespace Tovak {

// Hours and minutes for the texts about boxes. From a day on it always says 24 hours.
inline std::vector<Engine::TextArgument> HoursAndMinutes(TimeSpan remaining)
{
    const int64_t minutes =
        std::chrono::duration_cast<std::chrono::minutes>(std::max(remaining, TimeSpan::zero())).count();
    return {static_cast<int>(std::min<int64_t>(minutes / 60, 24)), static_cast<int>(minutes % 60)};
}

} // namespace Tovak
