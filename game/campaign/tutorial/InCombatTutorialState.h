#pragma once

namespace Tovak {

// The two halves of the fighting lesson.
enum class InCombatTutorialState
{
    COMBAT_TURORIAL_MOVEMENT,
    COMBAT_TURORIAL_ATTACK
};

} // namespace Tovak
