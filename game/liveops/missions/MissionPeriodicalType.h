/*
 * Names the period that selects a mission's variants; saves store its number, so the order must
 * stay.
 */
#pragma once

namespace Tovak {

enum class MissionPeriodicalType
{
    DAILY,
    WEEKLY,
    MONTHLY
};

} // namespace Tovak
