/*
 * Checks when timed resets fall due and how dates are built, cut and subtracted. The first test
 * runs a table of reset rules against a given current time, and the second covers the limits of
 * the date types.
 */
#include "game/core/time/DateTimeSimple.h"
#include "game/core/time/DateTimeUtils.h"
#include "game/core/time/ResetTime.h"

#include <gtest/gtest.h>

using namespace Tovak;

TEST(DateTest, ResetsFollowTheCalendarStrictlyAfterNow)
{
    // Without isSpecificHour, Hour is a step counted from midnight: 7:00 leads to 8:00, not to
    // 15:00.
    const ResetTime dailyAt0{.isSpecificHour = true, .Hour = 0}, dailyAt6{.isSpecificHour = true, .Hour = 6},
        mondays{.isSpecificWeekday = true, .Day = 1, .isSpecificHour = true, .Hour = 0},
        monthly{.Day = 15, .isSpecificHour = true, .Hour = 0}, every8Hours{.Hour = 8};
    const struct
    {
        ResetTime reset;
        // The result is later than now even when now is itself a reset: Monday 11 March at
        // midnight gives 18 March.
        DateTime now, next;
    } cases[] = {
        {dailyAt0, {2024, 3, 10}, {2024, 3, 11}},
        {dailyAt6, {2024, 3, 10, 5, 59, 59}, {2024, 3, 10, 6}},
        {mondays, {2024, 3, 10, 12}, {2024, 3, 11}},
        {mondays, {2024, 3, 11}, {2024, 3, 18}},
        {monthly, {2024, 1, 20}, {2024, 2, 15}},
        {monthly, {2023, 12, 20}, {2024, 1, 15}},
        {every8Hours, {2024, 3, 10, 7}, {2024, 3, 10, 8}},
        {every8Hours, {2024, 3, 10, 23, 30}, {2024, 3, 11}},
    };
    for (const auto& c : cases)
        EXPECT_EQ(DateTimeUtils::GetExpirationTime(c.reset, c.now).ToString(), c.next.ToString());
}

TEST(DateTest, DatesAreCheckedAndCutToSeconds)
{
    EXPECT_EQ(DateTime().ToString(), "0001-01-01 00:00:00");
    EXPECT_THROW(DateTime(2023, 2, 29), std::invalid_argument);
    EXPECT_FALSE(DateTimeSimple().IsValid());
    // February has no 31st, so the day is held to its last, the 29th in a leap year.
    EXPECT_EQ(DateTime(2024, 1, 31).AddMonths(1), DateTime(2024, 2, 29));
    const DateTime late = DateTime(2024, 2, 29, 23, 59, 59) + std::chrono::milliseconds(900);
    EXPECT_EQ(DateTime(DateTimeSimple(late)), DateTime(2024, 2, 29, 23, 59, 59));
    EXPECT_EQ(DateTime::FromUnixSeconds(1704067200), DateTime(2024, 1, 1));
    // DateTime keeps the 900 milliseconds that DateTimeSimple drops, so 0.1 seconds remain until
    // midnight.
    EXPECT_EQ(TotalHours(DateTime(2024, 3, 1) - late), 0.1 / 3600);
}
