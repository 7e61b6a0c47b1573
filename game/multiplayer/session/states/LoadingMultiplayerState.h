#pragma once

#include "game/multiplayer/session/states/MultiplayerState.h"

namespace Tovak {

class CoroutinesHandler;
class SequenceLoader;

// From the full room into the arena: every peer loads the map, then the server gives the players their
// avatars and tells everybody that it is done.
class LoadingMultiplayerState : public MultiplayerState
{
public:
    LoadingMultiplayerState(float serverAdditionalWaitDuration, MultiplayerManager& manager,
                            MultiplayerStateMachine& stateMachine);
    ~LoadingMultiplayerState() override;

    void OnEnter() override;
    void OnExit() override;
    void Dispose() override;

private:
    Engine::Routine LoadingUIInBackwards();
    Engine::Routine SwitchCameraRoutine();
    Engine::Routine HideHub();
    Engine::Routine WaitForAwaitableProcesses();
    Engine::Routine FixedFramesDelay(int frames);
    Engine::Routine SpawnPlayersRoutine();
    Engine::Routine WaitServerIsOk();
    Engine::Routine SwitchMusic();

    void OnAwaitableActionsFinished(bool success);
    void OnServerLoadFinished() { serverIsDone = true; }
    void OnLoadFinished();
    void OnPlayerLeftHandler(Engine::Runner& runner, Engine::PlayerRef player);
    void OnRunnerShutdownHandler(Engine::Runner& runner, Engine::EndReason reason);
    void Leave(Engine::EndReason reason);

    const float serverAdditionalWaitDuration; // unused
    Engine::Ref<CoroutinesHandler> coroutinesHandler;
    std::unique_ptr<SequenceLoader> sequence;
    bool serverIsDone = false, awaitableActionsFinished = false, loadingTransitionFinished = false;
};

} // namespace Tovak
