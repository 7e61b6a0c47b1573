#include "game/core/time/ResetTime.h"

#include "engine/content/Fields.h"

namespace Tovak {

void ResetTime::Describe(Engine::Fields& f)
{
    f("Year", Year)("Month", Month)("isSpecificWeekday", isSpecificWeekday)("Day", Day);
    f("isSpecificHour", isSpecificHour)("Hour", Hour);
    if (!f.IsReading())
        return;
    // Any other shape has no valid date in some months, or a next reset that is already past.
    const auto isWithin = [](int value, int from, int to) { return value >= from && value <= to; };
    f.Check(Month == -1, "Month", "-1");
    if (isSpecificWeekday)
        f.Check(isWithin(Day, 0, 6), "Day", "a weekday from 0 (Sunday) to 6");
    else
        f.Check(Day == -1 || (isSpecificHour && isWithin(Day, 1, 28)), "Day",
                "-1, or a day from 1 to 28 together with isSpecificHour");
    f.Check(isSpecificHour || !isSpecificWeekday, "isSpecificHour", "true for a weekday");
    f.Check(isWithin(Hour, isSpecificHour ? 0 : 1, 23), "Hour",
            isSpecificHour ? "an hour from 0 to 23" : "a step from 1 to 23 hours");
}

} // namespace Tovak
