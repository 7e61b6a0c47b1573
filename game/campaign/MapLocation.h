#pragma once

namespace Tovak {

// The theme of a map's surroundings.
enum class MapLocation
{
    NONE,
    EMPIRE_PARK,
    CITY_PARK,
    AMUSEMENT_PARK,
    FARM_PARK,
    HAUNTED_PARK,
    WINTER_PARK,
    WOODCHUCK_PARK,
    MEDIEVAL_PARK,
    SEA_PARK
};

} // namespace Tovak
