/*
 * Brings a peer from the full room into the match by a sequence of coroutine steps, queued in
 * OnEnter with rising numbers: cover the screen, switch the camera, hide the hub, load, spawn the
 * players, wait for the server and change the music. Callbacks raise flags on which the waiting
 * steps depend. When the sequence finishes, the state changes to IN_GAME; a failed process or a
 * shutdown goes through Leave instead.
 */
#include "game/multiplayer/session/states/LoadingMultiplayerState.h"

#include "engine/log/Log.h"
#include "game/core/CoroutinesHandler.h"
#include "game/core/SequenceLoader.h"
#include "game/multiplayer/session/NetworkEventsDispatcher.h"
#include "game/multiplayer/session/loading/NetworkAwaitableProcessesManager.h"
#include "game/multiplayer/session/loading/NetworkReadyStateManager.h"
#include "game/multiplayer/session/loading/NetworkSceneSyncer.h"

using namespace Engine;

namespace Tovak {

// Members are initialised in the order of their declaration, so coroutinesHandler has to be
// declared before sequence, which dereferences it.
LoadingMultiplayerState::LoadingMultiplayerState(float serverAdditionalWaitDuration,
                                                 MultiplayerManager& manager,
                                                 MultiplayerStateMachine& stateMachine)
    : MultiplayerState(manager, stateMachine), serverAdditionalWaitDuration(serverAdditionalWaitDuration),
      coroutinesHandler(CoroutinesHandler::Create("MP ~ Loading State ~ Coroutines Handler")),
      sequence(std::make_unique<SequenceLoader>(*coroutinesHandler))
{
}

// Defined here because the unique_ptr needs the complete SequenceLoader type to delete it.
LoadingMultiplayerState::~LoadingMultiplayerState() = default;

void LoadingMultiplayerState::OnEnter()
{
    Announce(MultiplayerStateType::LOADING);
    Log::Info("Enter Loading multi");
    NetworkEventsDispatcher& events = *NetworkEventsDispatcher::Instance();
    events.OnPlayerLeftEvent.Add(this, &LoadingMultiplayerState::OnPlayerLeftHandler);
    events.OnShutDownEvent.Add(this, &LoadingMultiplayerState::OnRunnerShutdownHandler);
    // Hooked before the sequence starts, so the news is not missed when the server is done before
    // this peer.
    multiplayerManager.OnLoadFinished.Add(this, &LoadingMultiplayerState::OnServerLoadFinished);

    sequence->Reset();
    sequence->AddEnumerator([this] { return LoadingUIInBackwards(); }, 0);
    sequence->AddEnumerator([this] { return SwitchCameraRoutine(); }, 10);
    sequence->AddEnumerator([this] { return HideHub(); }, 50);
    sequence->AddEnumerator([this] { return WaitForAwaitableProcesses(); }, 100);
    sequence->AddEnumerator([this] { return FixedFramesDelay(5); }, 150);
    sequence->AddEnumerator([this] { return SpawnPlayersRoutine(); }, 200);
    sequence->AddEnumerator([this] { return WaitServerIsOk(); }, 300);
    sequence->AddEnumerator([this] { return SwitchMusic(); }, 1000);
    sequence->AddOnFinishAction([this] { OnLoadFinished(); });
    // Lowered before Start; if this came later, an answer already received would be lost and its
    // step would wait for ever.
    awaitableActionsFinished = serverIsDone = false;
    sequence->Start();
}

void LoadingMultiplayerState::OnExit()
{
    Log::Info("EXIT LOADING MULTI");
    IgnoreRunner();
    multiplayerManager.OnLoadFinished.RemoveAllOf(this);
}

void LoadingMultiplayerState::Dispose()
{
    // The sequence goes first, as it was built on the handler.
    sequence->Dispose();
    if (coroutinesHandler)
        coroutinesHandler->Dispose();
}

// The steps

Routine LoadingMultiplayerState::LoadingUIInBackwards()
{
    // Lowered before CoverThen, whose callback may come at once; the check below then skips the
    // wait.
    loadingTransitionFinished = false;
    Screens().CoverThen([this] { loadingTransitionFinished = true; });
    const auto isCovered = [this] { return loadingTransitionFinished; };
    if (!isCovered())
        co_await Until(isCovered);
}

Routine LoadingMultiplayerState::SwitchCameraRoutine()
{
    Screens().SwitchToMainCamera();
    co_await NextFrame();
}

Routine LoadingMultiplayerState::HideHub()
{
    co_await NextFrame();
    Screens().HideHub();
}

Routine LoadingMultiplayerState::WaitForAwaitableProcesses()
{
    Log::Info("Start wait for awaitable actions");
    multiplayerManager.AwaitableProcessesManager().StartProcesses(
        [this](bool success) { OnAwaitableActionsFinished(success); });
    const auto isFinished = [this] { return awaitableActionsFinished; };
    co_await Until(isFinished);
    co_await NextFrame();
    Log::Info("all awaitbale actions finished");
}

void LoadingMultiplayerState::OnAwaitableActionsFinished(bool success)
{
    // On failure the flag stays down, so WaitForAwaitableProcesses does not go on, and Leave
    // aborts the sequence.
    if (!success)
        return Leave(EndReason::Error);
    awaitableActionsFinished = true;
    Runner& runner = *multiplayerManager.GetRunner();
    Log::Info("ON awaitable actions finished! " + runner.LocalPlayer().Text());
    if (runner.IsServer())
        return;
    Log::Info("ON awaitable actions finsihed 2 " + runner.LocalPlayer().Text());
    // A client reports as soon as its processes have succeeded, before its remaining steps; the
    // server has returned above.
    NetworkReadyStateManager::TellReady(runner);
}

Routine LoadingMultiplayerState::FixedFramesDelay(int frames)
{
    // Five, as OnEnter passes, yields five times; zero or less ends at once.
    for (; frames > 0; --frames)
        co_await NextFrame();
}

Routine LoadingMultiplayerState::SpawnPlayersRoutine()
{
    // A client passes this step without waiting, since the server spawns the players for all.
    if (!multiplayerManager.IsServer())
        co_return;
    co_await NextFrame();
    Log::Info("Spawn players!");
    multiplayerManager.SpawnPlayers();
}

Routine LoadingMultiplayerState::WaitServerIsOk()
{
    Log::Info("Wait for server ok");
    if (multiplayerManager.IsServer()) {
        // Having told the others, the server goes through the same wait on serverIsDone as a
        // client.
        multiplayerManager.TellServerIsOk();
        co_await NextFrame();
    }
    const auto isDone = [this] { return serverIsDone; };
    if (!isDone()) // it may have come while the map was loading
        co_await Until(isDone);
    Log::Info("Wait for server ok exit");
}

Routine LoadingMultiplayerState::SwitchMusic()
{
    co_await NextFrame();
    // The map info is dereferenced unchecked, so this step must stay behind the one that loads the
    // map.
    Screens().PlayMusic(*multiplayerManager.SceneSyncer().SelectedMapInfo());
}

void LoadingMultiplayerState::OnLoadFinished()
{
    stateMachine.ChangeState(MultiplayerStateType::IN_GAME);
}

// What can happen meanwhile

void LoadingMultiplayerState::OnPlayerLeftHandler(Runner&, PlayerRef player)
{
    Log::Info("player Left! " + player.Text());
    multiplayerManager.RemovePlayerObject(player);
}

void LoadingMultiplayerState::OnRunnerShutdownHandler(Runner&, EndReason reason)
{
    Log::Info("OnRunner shutdown!");
    Leave(reason);
}

void LoadingMultiplayerState::Leave(EndReason reason)
{
    // Aborted first, so that no later step and no OnLoadFinished can carry a leaving peer into the
    // match.
    sequence->AbortSequence();
    ReturnToHub(reason);
}

} // namespace Tovak
