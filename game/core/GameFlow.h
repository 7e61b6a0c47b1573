#pragma once

#include "game/core/GameStateMachine.h"

#include <functional>

namespace Tovak {

// What a room's game state needs to move the game on.
struct GameFlow
{
    GameStateMachine& stateMachine;
    std::function<void()> ReturnToHub, FinishCombatTutorial;
};

} // namespace Tovak
