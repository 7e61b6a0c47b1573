#pragma once

namespace Tovak {

// The states of the whole game's flow.
enum class GameStateType
{
    LOGIN, // never entered
    CONSENT,
    SPLASH_SCREEN,
    MAIN_MENU,
    HUB,
    IN_MAP,
    LOADING,
    MULTIPLAYER,
    COMBAT_TUTORIAL,
    LANGUAGE_SELECTION
};

} // namespace Tovak
