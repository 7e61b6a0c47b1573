/*
 * Finds the next reset by building a candidate from the rule and the current date, then moving it
 * on until it lies after the current moment. The overloads differ in the step: one chosen by the
 * shape of the rule, a fixed period, or the gaps between the times of a list. MaxSteps bounds the
 * loop in each of them.
 */
#include "game/core/time/DateTimeUtils.h"

#include "engine/log/Log.h"
#include "game/core/ServiceProvider.h"
#include "game/core/time/DateTimeSimple.h"
#include "game/core/time/ITimeService.h"
#include "game/core/time/ResetTime.h"

namespace Tovak {

namespace {

using std::chrono::days;
using std::chrono::hours;

constexpr int MaxSteps = 101;

int Or(int value, int current)
{
    return value == -1 ? current : value;
}

DateTime NextStep(const ResetTime& reset, const DateTime& candidate)
{
    if (reset.isSpecificWeekday)
        return candidate + days(7);
    // Has to come after the weekday test, as a weekday rule sets Day too and would pass here.
    if (reset.Month == -1 && reset.Day != -1)
        return candidate.AddMonths(1);
    if (reset.isSpecificHour)
        return candidate + days(1);
    // Hour is a length here: with Hour 8 at 17:00 the candidate goes 8:00, 16:00, 0:00.
    return candidate + hours(reset.Hour);
}

} // namespace

DateTime DateTimeUtils::GetExpirationTime(const ResetTime& reset, const DateTime& current)
{
    // A weekday number is no day of the month, so such a rule starts from today.
    const int day = reset.isSpecificWeekday ? current.Day() : Or(reset.Day, current.Day());
    const int hour = reset.isSpecificHour ? reset.Hour : Or(reset.Hour, current.Hour());
    DateTime candidate(current.Year(), Or(reset.Month, current.Month()), day, hour);
    // Modulo 7 keeps the shift forward: from Thursday (4) to Monday (1) it is (1 - 4 + 7) % 7 = 4
    // days.
    if (reset.isSpecificWeekday && candidate.DayOfWeek() != reset.Day)
        candidate = candidate + days((reset.Day - current.DayOfWeek() + 7) % 7);
    for (int step = 0; step < MaxSteps && candidate <= current; ++step)
        candidate = NextStep(reset, candidate);
    return candidate;
}

DateTime DateTimeUtils::GetExpirationTime(const DateTimeSimple& resettingTime, const DateTime& current)
{
    DateTime candidate(current.Year(), Or(resettingTime.month, current.Month()),
                       Or(resettingTime.day, current.Day()), Or(resettingTime.hour, current.Hour()));
    Engine::Log::Info(" FIRST->  " + candidate.ToString());
    const DateTime inFirstYear(1, Or(resettingTime.month, 1), Or(resettingTime.day, 1),
                               Or(resettingTime.hour, 0));
    const auto period = std::chrono::floor<hours>(inFirstYear - DateTime());
    Engine::Log::Info("Hours Time Span " + std::to_string(period.count()));
    for (int step = 0; step < MaxSteps && candidate <= current; ++step) {
        candidate = candidate + period;
        Engine::Log::Info("EXP DATE -> " + candidate.ToString() + " vs  current " + current.ToString());
    }
    Engine::Log::Info("EXP DATE -> " + candidate.ToString());
    return candidate;
}

DateTime DateTimeUtils::GetExpirationTime(const std::vector<DateTime>& resetTimes)
{
    const DateTime now = Service<ITimeService>().GetCurrentTime();
    // at throws for an empty list, before the modulo below could divide by zero.
    DateTime candidate = now.Date() + hours(resetTimes.at(0).Hour());
    for (size_t step = 0; step < MaxSteps; ++step) {
        if (candidate > now)
            return candidate;
        const size_t i = step % resetTimes.size();
        const bool isLast = i + 1 == resetTimes.size();
        // With 6:00, 12:00 and 18:00 the steps are 6, 6 and 12 hours; the last leads to the first
        // time of the next day.
        candidate = candidate + ((isLast ? resetTimes.front() + days(1) : resetTimes[i + 1]) - resetTimes[i]);
    }
    return now + days(1);
}

} // namespace Tovak
