/*
 * Declares a state that keeps a reference to its machine, which must therefore outlive it.
 */
#pragma once

#include "game/core/GameStateMachine.h"

namespace Tovak {

// The maker's logo.
class SplashScreenGameState : public IState
{
public:
    explicit SplashScreenGameState(GameStateMachine& stateMachine) : stateMachine(stateMachine) {}
    void OnEnter() override;

private:
    GameStateMachine& stateMachine;
};

} // namespace Tovak
