#pragma once

namespace Tovak {

// Weapons, skills and props choose between their campaign and their networked behaviour by it.
enum class GameMode
{
    SINGLEPLAYER,
    MULTIPLAYER,
    COMBAT_TUTORIAL
};

} // namespace Tovak
