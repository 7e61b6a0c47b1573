#pragma once

#include "game/core/MultiplayerStateType.h"

// The online match's event records.
namespace Tovak {

class MultiplayerManager;

// A session's runner was made and has not started yet.
struct OnMultiplayerStartingEventArgs
{
};

struct OnMultiplayerStartEventArgs
{
};

struct OnMultiplayerStartFailedEventArgs
{
};

struct OnMultiplayerExitEventArgs
{
};

struct OnMultiplayerStateChangedEventArgs
{
    Tovak::MultiplayerManager* MultiplayerManager;
    MultiplayerStateType StateType;
};

struct OnMatchMakingSearchingStartedEventArgs
{
};

} // namespace Tovak
