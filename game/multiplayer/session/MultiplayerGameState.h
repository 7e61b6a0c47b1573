#pragma once

#include "engine/scene/Ref.h"
#include "game/core/GameStateMachine.h"
#include "game/core/MultiplayerStateType.h"

namespace Tovak {

class MultiplayerManager;

// An online match, from the search to its result. The match flow inside has states of its own.
class MultiplayerGameState : public IState
{
public:
    MultiplayerGameState(MultiplayerManager& multiplayerManager, std::function<void()> ReturnToHub,
                         GameStateMachine& stateMachine);

    void OnEnter() override;
    void OnUpdate() override { multiStateMachine.Update(); }
    void OnExit() override;
    void Reset() override { multiStateMachine.Reset(); }
    void Dispose() override { multiStateMachine.Dispose(); }

private:
    GameStateMachine& stateMachine;
    StateMachine<MultiplayerStateType> multiStateMachine;
    Engine::Ref<MultiplayerManager> multiplayerManager;
    std::function<void()> ReturnToHub;
};

} // namespace Tovak
