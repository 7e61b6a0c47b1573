#pragma once

namespace Tovak {

// The states of the online match's flow.
enum class MultiplayerStateType
{
    SEARCHING,
    IN_ROOM_WAITING,
    IN_ROOM_FULL,
    IN_GAME,
    OUTRO,
    LOADING,
    INITIALIZE,
    STANDBY_SERVER,
    IDLE
};

} // namespace Tovak
