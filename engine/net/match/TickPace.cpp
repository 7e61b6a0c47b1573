#include "engine/net/match/TickPace.h"

#include <algorithm>
#include <utility>

namespace Engine {

void InputPace::Hear(int32_t serverTick, int32_t spare, int32_t ownTick)
{
    constexpr int32_t Least = 2, Most = 4, Middle = 3, Measured = 32;
    if (owed_ || serverTick + 1 + spare < settledAt_ || (spare >= Least && spare <= Most))
        return;
    owed_ = Middle - spare;
    settledAt_ = ownTick + owed_ + Measured;
}

int InputPace::TicksNow()
{
    const int32_t change = owed_ < 0 ? -1 : std::min(owed_, 1 + owed_ / 8);
    owed_ -= change;
    return 1 + change;
}

int WatchPace::TicksNow(int32_t left)
{
    constexpr int32_t LookEvery = 300, Many = 16;
    constexpr int32_t Most = 80; // ten seconds of silence ask for that much, and only a lie for more
    if (left <= 0)
        return 0;
    if (filling_ && left < Wanted)
        return 0;
    if (std::exchange(filling_, false))
        return std::min(1 + left - Wanted, Most);
    hurries_ |= left > Many; // after a gap
    if (hurries_ && left > Wanted)
        return std::min(2 + left / 8, Most);
    if (std::exchange(hurries_, false))
        least_ = left;
    least_ = std::min(least_, left);
    if (++frames_ < LookEvery)
        return 1;
    const bool tooMany = least_ > Wanted / 2;
    frames_ = 0;
    least_ = left;
    return tooMany ? 2 : 1;
}

} // namespace Engine
