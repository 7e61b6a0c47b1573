#pragma once

#include "game/core/GameStateMachine.h"

namespace Tovak {

// Makes sure that the player's age and consents are known.
class ConsentGameState : public IState
{
public:
    explicit ConsentGameState(GameStateMachine& stateMachine) : stateMachine(stateMachine) {}
    void OnEnter() override;

private:
    GameStateMachine& stateMachine;
};

} // namespace Tovak
