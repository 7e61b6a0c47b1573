/*
 * Ranks the quality levels; their numbers are saved, so keep the order.
 */
#pragma once

namespace Tovak {

enum class GameQuality
{
    LOW,
    MEDIUM,
    HIGH,
    ULTRA
};

} // namespace Tovak
