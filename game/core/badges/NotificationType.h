#pragma once

namespace Tovak {

// The kinds of badges.
enum class NotificationType
{
    MAIL,
    INVENTORY,
    UPGRADES,
    COLLECTION,
    CONTAINER,
    STORE,
    DAILY_MISSION,
    DAILY_LOGIN,
    FORTUNE_WHEEL,
    PATROL,
    RANK,
    HEROES,
    TUMBRA_PASS
};

} // namespace Tovak
