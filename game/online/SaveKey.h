#pragma once

namespace Tovak {

// The saved records. Stored data holds the names, not the numbers.
enum class SaveKey
{
    INVENTORY,
    CONTAINERS,
    PASS,
    CASH,
    RESOURCES,
    STATS,
    UPGRADES,
    DAILY_LOGIN,
    MISSION_MANAGER, // no record
    MISSION_SERVICE,
    WHEEL,
    COLLECTABLES,
    MAPS,
    ADS, // no record
    PATROL,
    TUTORIAL,
    LEVEL,
    RANK = 19
};

} // namespace Tovak
