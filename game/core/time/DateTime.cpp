/*
 * Stores a date as microseconds since the start of year 1 and works out the calendar parts on
 * demand. Conversions from and to Unix time shift by the distance between that day and 1970.
 * `Calendar` gives the date parts, `TimeOfDay` the rest of the day.
 */
#include "game/core/time/DateTime.h"

#include <cstdio>
#include <stdexcept>

namespace Tovak {

namespace {

using namespace std::chrono;

// Counted from 1970 this is -719162 days, so subtracting it moves a Unix time forward to the count
// used here.
constexpr sys_days Start = year(1) / 1 / 1;

} // namespace

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second)
{
    const year_month_day date(std::chrono::year(year), std::chrono::month(static_cast<unsigned>(month)),
                              std::chrono::day(static_cast<unsigned>(day)));
    // Ranges are tested on the plain ints because the calendar types are narrower and 257 could
    // wrap to month 1. A zero month or day gets past this and fails at `ok()`.
    const auto isBelow = [](int value, int end) { return value >= 0 && value < end; };
    if (year < 1 || year > 9999 || !isBelow(month, 13) || !isBelow(day, 32) || !date.ok() ||
        !isBelow(hour, 24) || !isBelow(minute, 60) || !isBelow(second, 60)) {
        char text[120];
        std::snprintf(text, sizeof(text), "there is no date %04d-%02d-%02d %02d:%02d:%02d", year, month, day,
                      hour, minute, second);
        throw std::invalid_argument(text);
    }
    sinceStart_ = sys_days(date) - Start + hours(hour) + minutes(minute) + seconds(second);
}

DateTime DateTime::Now()
{
    return DateTime(floor<TimeSpan>(system_clock::now().time_since_epoch()) - Start.time_since_epoch());
}

DateTime DateTime::FromUnixSeconds(int64_t count)
{
    return DateTime(seconds(count) - Start.time_since_epoch());
}

int64_t DateTime::UnixSeconds() const
{
    // Floor, not truncation: half a second before 1970 gives -1, not 0.
    return floor<seconds>(sinceStart_ + Start.time_since_epoch()).count();
}

year_month_day DateTime::Calendar() const
{
    return Start + floor<days>(sinceStart_);
}

int DateTime::Year() const
{
    return static_cast<int>(Calendar().year());
}
int DateTime::Month() const
{
    return static_cast<int>(static_cast<unsigned>(Calendar().month()));
}
int DateTime::Day() const
{
    return static_cast<int>(static_cast<unsigned>(Calendar().day()));
}
int DateTime::Hour() const
{
    return static_cast<int>(TimeOfDay() / hours(1));
}
int DateTime::Minute() const
{
    // 14:35:20 leaves 35:20 after the remainder, hence 35.
    return static_cast<int>(TimeOfDay() % hours(1) / minutes(1));
}
int DateTime::Second() const
{
    return static_cast<int>(TimeOfDay() % minutes(1) / seconds(1));
}
int DateTime::DayOfWeek() const
{
    return static_cast<int>(weekday(Start + floor<days>(sinceStart_)).c_encoding());
}
DateTime DateTime::Date() const
{
    return DateTime(floor<days>(sinceStart_));
}

DateTime DateTime::AddMonths(int count) const
{
    const year_month_day date = Calendar();
    // The month sum carries into the year, and the day is cut after it: 2023-11-30 plus 3 gives
    // 2024-02, whose last day is 29.
    const year_month month = date.year() / date.month() + months(count);
    const year_month_day last = month / std::chrono::last;
    return DateTime(sys_days(month / std::min(date.day(), last.day())) - Start + TimeOfDay());
}

std::string DateTime::ToString() const
{
    char text[80];
    std::snprintf(text, sizeof(text), "%04d-%02d-%02d %02d:%02d:%02d", Year(), Month(), Day(), Hour(),
                  Minute(), Second());
    return text;
}

} // namespace Tovak
