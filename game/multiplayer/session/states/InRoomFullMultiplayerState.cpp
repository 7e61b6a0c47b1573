/*
 * Runs the last countdown of a full room and then changes to LOADING. OnEnter spawns the managers,
 * hooks the shutdown event and waits for the timer service. Once that is there, both sides bind
 * the finish callback, the server starts the timer after a short pause, and a client checks
 * whether it has already run out. A shutdown leads to IDLE instead.
 */
#include "game/multiplayer/session/states/InRoomFullMultiplayerState.h"

#include "engine/log/Log.h"
#include "game/core/CoroutinesHandler.h"
#include "game/core/IMasterManagerService.h"
#include "game/multiplayer/session/NetworkEventsDispatcher.h"
#include "game/multiplayer/session/NetworkSession.h"
#include "game/multiplayer/session/NetworkTimerService.h"
#include "game/multiplayer/session/loading/NetworkReadyStateManager.h"
#include "game/ui/framework/navigator/IUIScreenController.h"

namespace Log = Engine::Log;

namespace Tovak {

namespace {

constexpr uint8_t RoomCountDown = Constants::StartGameRoomCountdownTimerHandle;

} // namespace

InRoomFullMultiplayerState::InRoomFullMultiplayerState(MultiplayerManager& manager, int countDownDelay,
                                                       MultiplayerStateMachine& stateMachine)
    : MultiplayerState(manager, stateMachine), countDownDelay(static_cast<float>(countDownDelay))
{
}

void InRoomFullMultiplayerState::OnEnter()
{
    multiplayerManager.SpawnMultiplayerManagers();
    hasCalledSwitch = false;
    if (const NetworkSession* session = multiplayerManager.Session())
        Log::Info("In Room FULL! 1 " + std::to_string(session->PlayerCount));
    NetworkEventsDispatcher::Instance()->OnShutDownEvent.Add(
        this, &InRoomFullMultiplayerState::OnRunnerShutdownHandler);
    Log::Info("In room FULL current player -> " +
              std::to_string(multiplayerManager.GetRunner()->PlayerCount()));
    if (multiplayerManager.IsServer())
        multiplayerManager.Object().AddComponent<NetworkReadyStateManager>();
    // Must exist before the timer service is handled below, because on the server
    // OnNetworkTimerServiceSpawned starts its routine on it.
    if (!coroutinesHandler) {
        coroutinesHandler = CoroutinesHandler::Create("In room multiplayer state");
        Service<IMasterManagerService>().SetSpawnParentTransformAsParent(coroutinesHandler->Object());
    }
    // The flag outlives OnExit and is lowered in Reset, so Reset has to come between two entries
    // for the timer to be hooked up again.
    if (!std::exchange(hasRegistredToTimerService, true)) {
        Log::Info("Start Waiting for timer!");
        // A service that spawned before this entry will not raise its event again for us, so it is
        // used directly.
        if (multiplayerManager.CurrentNetworkTimerService())
            OnNetworkTimerServiceSpawned(Service<ITimerService>());
        else
            multiplayerManager.OnNetworkTimerServiceSpawned.Add(
                this, &InRoomFullMultiplayerState::OnNetworkTimerServiceSpawned);
    }
    // A client that found the timer expired has already asked for LOADING above, and this
    // announcement would come too late.
    if (!hasCalledSwitch) // else it is over already
        Announce(MultiplayerStateType::IN_ROOM_FULL);
}

void InRoomFullMultiplayerState::OnNetworkTimerServiceSpawned(ITimerService& timerService)
{
    multiplayerManager.OnNetworkTimerServiceSpawned.RemoveAllOf(this);
    Log::Info("Set timer callbacks!");
    // The finish callback is bound here for server and client alike; RegisterTimer in
    // StartWithDelay passes empty ones.
    timerService.UpdateTimerCallbacks(RoomCountDown, [this] { OnCountDownFinished(); }, {});
    if (multiplayerManager.IsServer()) {
        coroutinesHandler->StartRoutine(StartWithDelay());
        return;
    }
    Log::Info("in client checking start timer!");
    if (!timerService.TimerExists(RoomCountDown))
        return;
    Log::Info("START Timer exists!");
    // The timer can run out before the callback is bound, so the end is then called by hand.
    // Should the callback fire too, hasCalledSwitch stops the second change.
    if (timerService.GetTimerRemainingTime(RoomCountDown) <= 0) {
        Log::Info("START Timer has expired!");
        OnCountDownFinished();
    }
}

Engine::Routine InRoomFullMultiplayerState::StartWithDelay()
{
    // The pause adds to the countdown: with a countDownDelay of 5, the timer ends about 6 seconds
    // after the service was found.
    co_await Engine::RealSeconds(1);
    Log::Info("Timer started!");
    Service<ITimerService>().RegisterTimer(RoomCountDown, countDownDelay, {}, {});
}

void InRoomFullMultiplayerState::OnCountDownFinished()
{
    if (std::exchange(hasCalledSwitch, true))
        return;
    // Emptied so that a later entry into the idle state does not return to the screen stored
    // there.
    stateMachine.SetBlackBoardValue(Constants::ENTER_SEARCHING_UI_SCREEN, Engine::Ref<IUIScreenController>());
    stateMachine.ChangeState(MultiplayerStateType::LOADING);
}

void InRoomFullMultiplayerState::OnRunnerShutdownHandler(Engine::Runner&, Engine::EndReason reason)
{
    TellWhyItEnded(reason);
    stateMachine.ChangeState(MultiplayerStateType::IDLE);
}

void InRoomFullMultiplayerState::OnExit()
{
    Log::Info("ON exit room!");
    IgnoreRunner();
    multiplayerManager.OnNetworkTimerServiceSpawned.RemoveAllOf(this);
    Dispose();
}

void InRoomFullMultiplayerState::Dispose()
{
    if (coroutinesHandler)
        coroutinesHandler->Dispose();
    coroutinesHandler = nullptr;
}

} // namespace Tovak
