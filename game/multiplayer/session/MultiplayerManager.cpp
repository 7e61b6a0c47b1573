/*
 * Holds what the peers of one match share: the chosen map, the timers, the session, the avatars
 * and the managers made for it. The server picks the map and spawns the shared objects; clients
 * get the map by RPC, and the Set and Register methods take in what was spawned. The states made
 * in GetMultiplayerStates work with this manager. On the server PrepareMatch needs
 * CurrentGameModeConfig and SpawnPlayers needs a session as well, and _Reset empties the members
 * for the next match.
 */
#include "game/multiplayer/session/MultiplayerManager.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/log/Log.h"
#include "engine/net/RunnerCall.h"
#include "engine/scene/PerWorld.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ITracker.h"
#include "game/core/ServiceProvider.h"
#include "game/multiplayer/arena/NetworkPlayerSpawner.h"
#include "game/multiplayer/avatar/pickups/NetworkSpawner.h"
#include "game/multiplayer/rules/GameModeConfig.h"
#include "game/multiplayer/session/GlobalRealtimeEventPublisher.h"
#include "game/multiplayer/session/IMatchScreens.h"
#include "game/multiplayer/session/INetworkRunnerDependant.h"
#include "game/multiplayer/session/MultiplayerMasterConfig.h"
#include "game/multiplayer/session/NetworkDummySceneManager.h"
#include "game/multiplayer/session/NetworkEventsDispatcher.h"
#include "game/multiplayer/session/NetworkSession.h"
#include "game/multiplayer/session/NetworkTimerService.h"
#include "game/multiplayer/session/loading/NetworkAwaitableProcessesManager.h"
#include "game/multiplayer/session/loading/NetworkSceneSyncer.h"
#include "game/multiplayer/session/states/IdleMultiplayerState.h"
#include "game/multiplayer/session/states/InGameMultiplayerState.h"
#include "game/multiplayer/session/states/InRoomFullMultiplayerState.h"
#include "game/multiplayer/session/states/InRoomWaitingMultiplayerState.h"
#include "game/multiplayer/session/states/LoadingMultiplayerState.h"
#include "game/multiplayer/session/states/OutroMultiplayerState.h"
#include "game/multiplayer/session/states/SearchingMultiplayerState.h"

// How a match's runner starts and ends is in MatchStart.cpp.

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<MultiplayerManager> registration("MultiplayerManager");

// A peer without a manager only tries the line.
const RunnerCall<GameInfo>
    RPC_SendGameInfo("SendGameInfo", Caller::StateAuthority, [](Runner&, const GameInfo& info) {
        Log::Info("RPC send game info " + std::to_string(info.MapIndex));
        if (MultiplayerManager* match = MultiplayerManager::Instance())
            match->UpdateGameInfo(info);
    });
const RunnerCall<> RPC_ServerIsOk("ServerIsOk", Caller::StateAuthority, [](Runner&) {
    if (MultiplayerManager* match = MultiplayerManager::Instance())
        match->OnLoadFinished();
});

} // namespace

MultiplayerManager* MultiplayerManager::Instance()
{
    return instanceOf<MultiplayerManager>.Get().Get();
}

void MultiplayerManager::OnCreated()
{
    instanceOf<MultiplayerManager>.Set(this);
    dummySceneManager = std::make_shared<NetworkDummySceneManager>();
    sceneSyncer = Find<NetworkSceneSyncer>();
    processesManager = Find<NetworkAwaitableProcessesManager>();
}

void MultiplayerManager::OnStart()
{
    Service<IMatchScreens>().OnCancel([this] { CancelSearching(); });
}

void MultiplayerManager::Describe(Fields& f)
{
    // The names in the data differ from some members: "runner" fills runnerTemplate, while the
    // member called runner is the live one made from it. The same goes for "session" and
    // "timerService".
    f("masterConfig", masterConfig)("roomFullStartDelay", roomFullStartDelay);
    f("serverLoadingAdditionalWaitTime", serverLoadingAdditionalWaitTime);
    f("gameStartCountdownDuration", gameStartCountdownDuration)("countdownStartDelay", countdownStartDelay);
    f("timerService", timerServiceTemplate)("session", sessionTemplate);
    f("outroMaxResultWaitTime", outroMaxResultWaitTime)("SpawnPointResetTime", SpawnPointResetTime);
    f("runner", runnerTemplate)("killManager", killManagerTemplate);
    f("AllGameModeConfigs", AllGameModeConfigs)("multiplayerManagers", multiplayerManagersTemplate);
}

bool MultiplayerManager::UseBackendMatchMaking() const
{
    return masterConfig->UseMatchMaking;
}

bool MultiplayerManager::AllowClientAsServer() const
{
    return masterConfig->AllowClientAsServer;
}

const std::string& MultiplayerManager::ServerPortName() const
{
    return masterConfig->ServerPortName;
}

// The objects that the match shares

void MultiplayerManager::PrepareMatch()
{
    // Clients may call this too, as the method checks for the server itself. A client then stops
    // at the test below, since its map comes with SendGameInfo.
    SpawnNetworkTimerService();
    if (!IsServer())
        return;
    GameInfo chosen;
    CurrentGameModeConfig->GetRandomMap(chosen.MapIndex, chosen.MapVariation);
    UpdateGameInfo(chosen);
}

// Gives null on a client, and on the server if nothing was spawned. What is made goes under the
// master manager's spawn parent.
NetworkObject* MultiplayerManager::SpawnShared(const std::shared_ptr<Template>& what)
{
    NetworkObject* made = IsServer() ? runner->Spawn(*what) : nullptr;
    if (made)
        Service<IMasterManagerService>().SetSpawnParentTransformAsParent(made->Object());
    return made;
}

void MultiplayerManager::Despawn(NetworkBehaviour* shared) const
{
    if (!shared)
        return;
    // A running runner has to take the object away itself, so that the other peers lose it too;
    // without one, only the local object is left to destroy.
    if (runner && runner->IsRunning())
        runner->Despawn(shared->Find<NetworkObject>());
    else
        shared->Object().Destroy();
}

void MultiplayerManager::SpawnNetworkTimerService()
{
    if (!IsServer())
        return;
    // One service at a time: the last goes first. The new one isn't stored here but comes in
    // through SetNetworkTimerService.
    DespawnTimerService();
    SpawnShared(timerServiceTemplate);
}

void MultiplayerManager::SetNetworkTimerService(NetworkTimerService& service)
{
    timerService = service;
    OnNetworkTimerServiceSpawned(service);
}

void MultiplayerManager::DespawnTimerService()
{
    Log::Info("Despawn Timer Service!");
    // The member is emptied first, so whatever runs during the despawn no longer finds the old
    // service. With no service, Despawn gets null and returns.
    Despawn(std::exchange(timerService, {}).Get());
}

void MultiplayerManager::SpawnNetworkSession()
{
    SpawnShared(sessionTemplate);
}

void MultiplayerManager::SetNetworkSession(NetworkSession& spawned)
{
    session = spawned;
    OnNetworkSessionSpawned(spawned);
}

void MultiplayerManager::DespawnNetworkSession()
{
    Despawn(std::exchange(session, {}).Get());
}

void MultiplayerManager::SpawnMultiplayerManagers()
{
    Log::Info("Spawn multiplayer managers");
    managers = multiplayerManagersTemplate->Instantiate(&Object());
    // These didn't exist yet when CreateNewNetworkRunner handed out the runner.
    for (INetworkRunnerDependant* dependant : managers->FindAll<INetworkRunnerDependant>())
        dependant->SetNetworkRunner(*runner);
}

void MultiplayerManager::DespawnMultiplayerManagers()
{
    Log::Info("Despawn multiplayer managers");
    // Does nothing when there are none, so Start and ClearUp may both call it.
    if (const auto made = std::exchange(managers, {}))
        made->Destroy();
}

void MultiplayerManager::_Reset()
{
    PlayerObjects.clear();
    // Both members are emptied as the list is built. SetUpServer fills them on the server alone,
    // hence the test for each.
    for (auto& spawner : {std::exchange(BulletSpawner, {}), std::exchange(EffectsSpawner, {})})
        if (spawner)
            spawner->Remove();
    DespawnNetworkSession();
    DespawnTimerService();
    sceneSyncer->_Reset();
    // Until the next choice, OnPlayerJoined sends nothing.
    gameInfo.reset();
}

// The map

void MultiplayerManager::UpdateGameInfo(const GameInfo& info)
{
    Log::Info("Update game info map index " + std::to_string(info.MapIndex) + " map var " +
              std::to_string(info.MapVariation));
    // Stored before the event and the loop, because OnPlayerJoined reads it. On a client the same
    // method takes in what the RPC brought and stops after the event.
    gameInfo = info;
    OnGameInfoUpdated(info);
    if (IsServer()) // some may have come before the choice
        for (const PlayerRef player : runner->Players())
            OnPlayerJoined(*runner, player);
}

void MultiplayerManager::OnPlayerJoined(Runner& joined, PlayerRef player)
{
    // Both orders of joining and choosing end with the map sent. Who joins before the choice is
    // passed over here for want of gameInfo and gets it from the loop in UpdateGameInfo; who joins
    // after it gets the map at once. A server that plays itself has its map already and is
    // skipped.
    if (!joined.IsServer() || !gameInfo || player == joined.LocalPlayer())
        return;
    Log::Info("Send map info " + std::to_string(gameInfo->MapIndex));
    RPC_SendGameInfo(joined, player, *gameInfo);
}

void MultiplayerManager::TellServerIsOk()
{
    // Goes to all peers, and each that has a manager raises OnLoadFinished.
    RPC_ServerIsOk.ToAll(*runner);
}

// The avatars

void MultiplayerManager::SpawnPlayers()
{
    const auto* spawner = Service<ITracker<NetworkPlayerSpawner>>().GetRandom();
    if (!spawner)
        return Log::Error("The arena has no NetworkPlayerSpawner");
    // The server's whole table is replaced by the spawner's result, so RegisterPlayerObject and
    // UnregisterPlayerObject leave it alone there.
    PlayerObjects =
        spawner->SpawnAllPlayers(*runner, session->PlayerList.Entries(), CurrentGameModeConfig->TeamsCount);
}

void MultiplayerManager::RegisterPlayerObject(PlayerRef player, NetworkObject& object)
{
    // A client doesn't run the spawner; its table is filled one avatar at a time.
    if (!IsServer())
        PlayerObjects[player] = object;
}

void MultiplayerManager::UnregisterPlayerObject(PlayerRef player)
{
    if (!IsServer())
        PlayerObjects.erase(player);
}

void MultiplayerManager::RemovePlayerObject(PlayerRef player)
{
    if (!IsServer())
        return;
    const auto found = PlayerObjects.find(player);
    if (found == PlayerObjects.end())
        Log::Info("Failed to find player object of player " + player.Text());
    else
        runner->Despawn(found->second.Get());
}

NetworkObject* MultiplayerManager::OwnAvatar() const
{
    // Without a runner there is no local player to look up, and end() leads to null.
    const auto own = runner ? PlayerObjects.find(runner->LocalPlayer()) : PlayerObjects.end();
    return own == PlayerObjects.end() ? nullptr : own->second.Get();
}

void MultiplayerManager::KickPlayer(PlayerRef player)
{
    Log::Warning(player.Text() + " has to go: he was never ready");
    runner->Disconnect(player);
}

MultiplayerStateMachine::States
MultiplayerManager::GetMultiplayerStates(MultiplayerStateMachine& stateMachine)
{
    // Only pointed to, not owned: State() reads this machine later, so it has to outlive the last
    // call of State().
    machine = &stateMachine;
    using Type = MultiplayerStateType;
    return {
        {Type::IDLE, std::make_shared<IdleMultiplayerState>(*this, stateMachine)},
        {Type::SEARCHING, std::make_shared<SearchingMultiplayerState>(*this, stateMachine)},
        {Type::IN_ROOM_WAITING, std::make_shared<InRoomWaitingMultiplayerState>(*this, stateMachine)},
        {Type::IN_ROOM_FULL,
         std::make_shared<InRoomFullMultiplayerState>(*this, roomFullStartDelay, stateMachine)},
        {Type::LOADING,
         std::make_shared<LoadingMultiplayerState>(serverLoadingAdditionalWaitTime, *this, stateMachine)},
        {Type::IN_GAME, std::make_shared<InGameMultiplayerState>(gameStartCountdownDuration,
                                                                 countdownStartDelay, *this, stateMachine)},
        {Type::OUTRO, std::make_shared<OutroMultiplayerState>(*this, outroMaxResultWaitTime, stateMachine)}};
}

MultiplayerStateType MultiplayerManager::State() const
{
    // IDLE also stands for no machine and for a machine that hasn't entered a state yet.
    return machine && machine->currentState ? machine->currentStateType : MultiplayerStateType::IDLE;
}

} // namespace Tovak
