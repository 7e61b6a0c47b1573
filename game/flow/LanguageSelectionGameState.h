#pragma once

#include "game/core/GameStateMachine.h"

namespace Tovak {

// Asks for a language once on each device; later starts take the stored one.
class LanguageSelectionGameState : public IState
{
public:
    explicit LanguageSelectionGameState(GameStateMachine& stateMachine) : stateMachine(stateMachine) {}
    void OnEnter() override;

private:
    GameStateMachine& stateMachine;
};

} // namespace Tovak
