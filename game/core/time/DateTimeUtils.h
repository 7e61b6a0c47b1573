#pragma once

#include "game/core/time/DateTime.h"

#include <vector>

namespace Tovak {

struct DateTimeSimple;
struct ResetTime;

// The next reset after a given moment, never at it.
class DateTimeUtils
{
public:
    static DateTime GetExpirationTime(const ResetTime& reset, const DateTime& current);
    // -1 in month, day or hour stands for the current one. The period is the rule's distance from
    // the start of a year.
    static DateTime GetExpirationTime(const DateTimeSimple& resettingTime, const DateTime& current);
    // The next of one day's reset times, given in ascending order, after the game's clock.
    static DateTime GetExpirationTime(const std::vector<DateTime>& resetTimes);
};

} // namespace Tovak
