#pragma once

#include "game/core/time/DateTime.h"

namespace Tovak {

// A date as save records hold it, to the second.
struct DateTimeSimple
{
    int second = 0, minute = 0, hour = 0, day = 0, month = 0, year = 0;

    DateTimeSimple() = default;
    DateTimeSimple(const DateTime& date)
        : second(date.Second()), minute(date.Minute()), hour(date.Hour()), day(date.Day()),
          month(date.Month()), year(date.Year())
    {
    }
    // Raises when it holds no valid date, as one that a stored record left out.
    operator DateTime() const { return {year, month, day, hour, minute, second}; }
    bool IsValid() const;
    bool operator==(const DateTimeSimple&) const = default;

    template <class Fields> void Describe(Fields& f)
    {
        f("second", second)("minute", minute)("hour", hour)("day", day)("month", month)("year", year);
    }
};

} // namespace Tovak
