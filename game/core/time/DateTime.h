#pragma once

#include <chrono>
#include <compare>
#include <string>

namespace Tovak {

// The difference of two dates. Takes any chrono duration: `now + std::chrono::hours(8)`.
using TimeSpan = std::chrono::duration<int64_t, std::micro>;

template <class Rep, class Period> double TotalSeconds(std::chrono::duration<Rep, Period> span)
{
    return std::chrono::duration<double>(span).count();
}
template <class Rep, class Period> double TotalHours(std::chrono::duration<Rep, Period> span)
{
    return std::chrono::duration<double, std::ratio<3600>>(span).count();
}
inline TimeSpan FromSeconds(double seconds)
{
    return std::chrono::round<TimeSpan>(std::chrono::duration<double>(seconds));
}

// A date with its time of day in UTC, from the first day of year 1, which a new one holds.
class DateTime
{
public:
    DateTime() = default;
    // Raises for a date that does not exist, such as February 30.
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);

    static DateTime Now(); // the machine's own clock; game rules ask ITimeService instead
    static DateTime FromUnixSeconds(int64_t seconds);
    int64_t UnixSeconds() const;

    int Year() const;
    int Month() const;
    int Day() const;
    int Hour() const;
    int Minute() const;
    int Second() const;
    int DayOfWeek() const; // 0 is Sunday
    DateTime Date() const; // at midnight
    TimeSpan TimeOfDay() const { return *this - Date(); }

    // The day is cut to the length of the new month.
    DateTime AddMonths(int months) const;
    DateTime operator+(TimeSpan span) const { return DateTime(sinceStart_ + span); }
    DateTime operator-(TimeSpan span) const { return DateTime(sinceStart_ - span); }
    TimeSpan operator-(const DateTime& earlier) const { return sinceStart_ - earlier.sinceStart_; }
    auto operator<=>(const DateTime&) const = default;

    std::string ToString() const; // "2024-03-10 05:59:59"

private:
    explicit DateTime(TimeSpan sinceStart) : sinceStart_(sinceStart) {}
    std::chrono::year_month_day Calendar() const;
    TimeSpan sinceStart_{0};
};

} // namespace Tovak
