#pragma once

#include "game/core/time/DateTime.h"

namespace Tovak {

// A time span as countdowns show it: whole days, then the hours and minutes beyond them.
struct TimeParts
{
    explicit TimeParts(TimeSpan span)
        : days(static_cast<int>(span / std::chrono::hours(24))),
          hours(static_cast<int>(span / std::chrono::hours(1) % 24)),
          minutes(static_cast<int>(span / std::chrono::minutes(1) % 60))
    {
    }
    int days, hours, minutes;
};

} // namespace Tovak
