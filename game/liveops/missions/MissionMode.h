#pragma once

namespace Tovak {

enum class MissionMode
{
    SINGLEPLAYER,
    ONLINE
};

// Which set of missions it is. Saves hold the numbers.
enum class MissionAllMode
{
    SINGLEPLAYER_DAILY,
    SINGLEPLAYER_WEEKLY,
    SINGLEPLAYER_MONTHLY,
    ONLINE_DAILY,
    ONLINE_WEEKLY,
    ONLINE_MONTHLY,
    FINAL_DAILY,
    FINAL_WEEKLY,
    FINAL_MONTHLY
};

} // namespace Tovak
