#pragma once

namespace Tovak {

// The kinds of online services.
enum class OnlineServiceType
{
    GAME_SERVICES = 1,
    ADs = 2,
    SAVE = 3,
    FACEBOOK = 4,
    GAME_ANALYTICS = 5,
    AUTH = 6,
    LEADERBOARD = 7
};

} // namespace Tovak
