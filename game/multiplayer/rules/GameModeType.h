#pragma once

namespace Tovak {

// The online modes.
enum class GameModeType
{
    FREE_FOR_ALL,
    ONE_V_ONE,
    THREE_V_THREE,
    ALL_V_ALL,
    SURVIVAL,
    MINECART,
    BOMBARDMENT,
    NONE
};

} // namespace Tovak
