#pragma once

#include "game/campaign/levels/InGameState.h"
#include "game/core/StateMachine.h"

namespace Tovak {

// The phases of a level, and what is handed between them.
using InGameStateMachine = StateMachine<InGameState>;

inline constexpr const char* BOSS_INDEX = "boss_index"; // int, into the bosses
inline constexpr const char* IS_START = "IsStart";      // bool: this is the level's first phase

} // namespace Tovak
