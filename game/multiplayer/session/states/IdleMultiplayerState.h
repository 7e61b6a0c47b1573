#pragma once

#include "game/multiplayer/session/states/MultiplayerState.h"

namespace Tovak {

// Nothing is searched for or played any more: the player is back where he came from.
class IdleMultiplayerState : public MultiplayerState
{
public:
    using MultiplayerState::MultiplayerState;
    void OnEnter() override;
};

} // namespace Tovak
