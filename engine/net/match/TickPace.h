#pragma once

#include <cstdint>

namespace Engine {

// How many ticks a phone runs in a frame: mostly one. Now and then none or two, so that its inputs reach
// the server a little before they are needed.
class InputPace
{
public:
    // `spare`: the last inputs came at least so many ticks too early, when the server stood at `serverTick`.
    void Hear(int32_t serverTick, int32_t spare, int32_t ownTick);
    int TicksNow();

private:
    int32_t owed_ = 0;
    int32_t settledAt_ = 0; // the first tick whose input tells whether the last change was enough
};

// How many ticks of others are shown in a frame: mostly one. They stand a few ticks behind the newest
// state, so that one may be late or lost without anybody stopping.
class WatchPace
{
public:
    // `left`: how many ticks are known and not yet shown.
    int TicksNow(int32_t left);

private:
    static constexpr int32_t Wanted = 4;
    bool filling_ = true;
    bool hurries_ = false;   // to where it should stand, leaving nothing out
    int32_t least_ = Wanted; // of what was left, in the frames since the last look
    int frames_ = 0;
};

} // namespace Engine
