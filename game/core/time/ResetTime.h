#pragma once

namespace Engine {
class Fields;
}

namespace Tovak {

// When something renews by the calendar. -1 stands for the current month, day or hour.
//   daily at 6:         isSpecificHour, Hour 6
//   Mondays at 0:       isSpecificWeekday, Day 1, isSpecificHour, Hour 0
//   monthly on day 15:  Day 15, isSpecificHour, Hour 0
//   every 8 hours:      Hour 8, counted from midnight
struct ResetTime
{
    int Year = 0; // plays no part
    int Month = -1;
    bool isSpecificWeekday = false;
    int Day = -1; // a weekday, 0 for Sunday, when isSpecificWeekday
    bool isSpecificHour = false;
    int Hour = -1; // the step in hours unless isSpecificHour

    void Describe(Engine::Fields& fields);
};

} // namespace Tovak
