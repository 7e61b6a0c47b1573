#pragma once

namespace Tovak {

// The phases of a campaign level.
enum class InGameState
{
    IN_GAME_NORMAL,     // enemies, until the quota is reached
    IN_GAME_TRANSITION, // the cannon ride to the next sub-map
    IN_GAME_BOSS
};

} // namespace Tovak
