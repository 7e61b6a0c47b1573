/*
 * Holds the peers until the session is full and then changes to IN_ROOM_FULL. OnEnter takes the
 * existing session or has one spawned, and OnSessionSpawned joins it and either finds it full or
 * listens for that event. Meanwhile the server counts the time in OnUpdate, and Decide closes the
 * room or lets it go on with fewer players. A shutdown leads to IDLE.
 */
#include "game/multiplayer/session/states/InRoomWaitingMultiplayerState.h"

#include "engine/log/Log.h"
#include "engine/scene/World.h"
#include "game/core/utils/StringUtils.h"
#include "game/multiplayer/rules/GameModeConfig.h"
#include "game/multiplayer/session/NetworkEventsDispatcher.h"
#include "game/multiplayer/session/NetworkSession.h"

using Engine::EndReason;
namespace Log = Engine::Log;

namespace Tovak {

namespace {
constexpr float LongestWait = 240; // seconds, unless the server was told otherwise
}

void InRoomWaitingMultiplayerState::OnEnter()
{
    if (!multiplayerManager.UseBackendMatchMaking())
        Screens().ShowRoom(); // else the search has shown it
    const auto wait = stateMachine.GetBlackboardValue<float>(Constants::SERVER_MAX_IN_ROOM_WAITING_TIME);
    // Zero or less falls back to 240 seconds, while a value such as 90 is taken as it is.
    maxWaitTime = wait > 0 ? wait : LongestWait;
    waitTimer = 0;
    Announce(MultiplayerStateType::IN_ROOM_WAITING);
    // Lowered before the session is looked at, since a session that is already full raises it
    // within this very call.
    isFullHasBeenCalled = false;
    Log::Info("In Room WAITING! config -> " + Mode()->Name());
    NetworkEventsDispatcher::Instance()->OnShutDownEvent.Add(
        this, &InRoomWaitingMultiplayerState::OnRunnerShutdownHandler);
    Log::Info("In room WAITING current player -> " +
              std::to_string(multiplayerManager.GetRunner()->PlayerCount()));
    // Subscribed before SpawnNetworkSession, so the event is caught even if it is raised during
    // that call.
    multiplayerManager.OnNetworkSessionSpawned.Add(this, &InRoomWaitingMultiplayerState::OnSessionSpawned);
    if (NetworkSession* session = multiplayerManager.Session())
        OnSessionSpawned(*session);
    else
        multiplayerManager.SpawnNetworkSession();
}

void InRoomWaitingMultiplayerState::OnSessionSpawned(NetworkSession& session)
{
    // One session is enough; a second event would call AddPlayer again.
    multiplayerManager.OnNetworkSessionSpawned.RemoveAllOf(this);
    Log::Info("Found session");
    session.AddPlayer();
    Log::Info(std::string("Session is Full-> ") + StringUtils::Written(session.IsFull));
    // Checked after AddPlayer, as this player may be the one who fills the room.
    if (session.IsFull)
        OnSessionFull();
    else
        session.OnSessionIsFull.Add(this, &InRoomWaitingMultiplayerState::OnSessionFull);
}

void InRoomWaitingMultiplayerState::OnSessionFull()
{
    if (std::exchange(isFullHasBeenCalled, true))
        return;
    Log::Info("Session is full!");
    stateMachine.ChangeState(MultiplayerStateType::IN_ROOM_FULL);
}

void InRoomWaitingMultiplayerState::OnUpdate()
{
    if (!multiplayerManager.IsServer() || isFullHasBeenCalled)
        return;
    // Tested before the frame's time is added, so a timer that passes the limit in one update
    // leads to Decide in the next.
    if (waitTimer > maxWaitTime)
        Decide();
    waitTimer += Engine::World::Get().GetTime().Delta();
}

void InRoomWaitingMultiplayerState::Decide()
{
    Log::Info("IN ROOM WAITING DECIDE -> wait timer-> " + std::to_string(waitTimer));
    // Begins a new wait, so that Decide does not run again on every frame until its outcome takes
    // effect.
    waitTimer = 0;
    NetworkSession* session = multiplayerManager.Session();
    // A session that is not there counts as zero players. With MinPlayers at 2, one player closes
    // the room and two may proceed.
    const int players = session ? session->PlayerCount : 0, fewest = Mode()->MinPlayers;
    if (players < fewest) {
        Log::Info("Shutting down cause server failed to find enough players!");
        return multiplayerManager.Exit({}, true);
    }
    Log::Info("Proceeding with min players " + std::to_string(players) + "vs min-> " +
              std::to_string(fewest));
    session->SetGameFakeFull();
}

void InRoomWaitingMultiplayerState::OnRunnerShutdownHandler(Engine::Runner&, EndReason reason)
{
    Log::Info("IN ROOM WAITING ~ ON RUNNER SHUT DOWN ");
    Log::Info("IN ROOM WAITING ~ SWITCH TO IDLE STATE! ");
    if (reason == EndReason::ServerClosed) // by itself, when its patience is over
        Screens().TellFailure(IMatchScreens::Failure::TOO_FEW);
    else
        TellWhyItEnded(reason);
    stateMachine.ChangeState(MultiplayerStateType::IDLE);
}

void InRoomWaitingMultiplayerState::OnExit()
{
    Log::Info("ON exit in room waiting!");
    IgnoreRunner();
    if (NetworkSession* session = multiplayerManager.Session())
        session->OnSessionIsFull.RemoveAllOf(this);
    multiplayerManager.OnNetworkSessionSpawned.RemoveAllOf(this);
}

} // namespace Tovak
