#pragma once

#include "engine/net/Runner.h"
#include "game/core/IResetable.h"
#include "game/core/MultiplayerStateType.h"
#include "game/core/StateMachine.h"
#include "game/multiplayer/session/Constants.h"
#include "game/multiplayer/session/GameInfo.h"

#include <map>
#include <optional>

namespace Tovak {

class GameModeConfig;
class ITimerService;
class KillsManager;
class MultiplayerMasterConfig;
class NetworkAwaitableProcessesManager;
class NetworkSceneSyncer;
class NetworkSession;
class NetworkSpawner;
class NetworkTimerService;
struct AuthenticationValues;

using MultiplayerStateMachine = StateMachine<MultiplayerStateType>;

// Holds what belongs to the online match: its runner, a new one for each, and the objects that the whole
// match shares. It is the same on phones and on match servers.
class MultiplayerManager : public Engine::Component, public IResetable
{
public:
    using PlayerObjectMap = std::map<Engine::PlayerRef, Engine::Ref<Engine::NetworkObject>>;
    using SessionProperties = std::map<std::string, std::string>;
    using OnStarted = std::function<void(bool success, Engine::EndReason reason)>;

    static MultiplayerManager* Instance(); // the last one created

    std::shared_ptr<GameModeConfig> CurrentGameModeConfig;
    std::vector<std::shared_ptr<GameModeConfig>> AllGameModeConfigs;
    PlayerObjectMap PlayerObjects; // the avatars. Who left keeps his entry, which then reads as none
    Engine::Ref<NetworkSpawner> BulletSpawner, EffectsSpawner; // only on the server
    float SpawnPointResetTime = 3;                             // seconds

    Engine::Event<const GameInfo&> OnGameInfoUpdated;
    Engine::Event<> OnManualShutDownInitiated, OnManualShutDownFinished;
    Engine::Event<> OnLoadFinished; // the server has put everybody into the arena
    Engine::Event<NetworkSession&> OnNetworkSessionSpawned;
    Engine::Event<ITimerService&> OnNetworkTimerServiceSpawned;

    Engine::Runner* GetRunner() const { return runner.Get(); } // none between matches
    Engine::NetworkObject* OwnAvatar() const;                  // the player's own, while he has one
    bool IsServer() const { return runner && runner->IsServer(); }
    NetworkSession* Session() const { return session.Get(); }
    NetworkTimerService* CurrentNetworkTimerService() const { return timerService.Get(); }
    const std::optional<GameInfo>& CurrentGameInfo() const { return gameInfo; } // none before the choice
    NetworkSceneSyncer& SceneSyncer() const { return *sceneSyncer; }
    NetworkAwaitableProcessesManager& AwaitableProcessesManager() const { return *processesManager; }

    bool UseBackendMatchMaking() const;
    bool AllowClientAsServer() const;
    const std::string& ServerPortName() const;
    int RoomFullStartDelay() const { return roomFullStartDelay; }

    struct GameStart
    {
        Engine::StartMode mode = Engine::StartMode::Client;
        std::string sessionName{}; // empty: any open one with these properties
        int playerCount = 0;
        SessionProperties sessionProperties{};
        std::shared_ptr<const AuthenticationValues> authValue{}; // none: the backend is asked
        std::string address{}; // instead of the one the session's name tells
        bool noAuth = false;
    };
    void StartGame(GameStart start, OnStarted OnCompleted);
    // Raises both manual events, or only the second, whatever is still running.
    void Exit(std::function<void()> OnCompleted, bool isManual);
    void CancelSearching(std::function<void()> OnCompleted = {});
    static SessionProperties GetSessionProperties(const GameModeConfig& gameMode);

    // Once the session stands: the server chooses the map and winds up the clocks.
    void PrepareMatch();
    void SpawnNetworkTimerService();
    void SetNetworkTimerService(NetworkTimerService& service);
    void DespawnTimerService();
    void SpawnNetworkSession();
    void SetNetworkSession(NetworkSession& session);
    void DespawnNetworkSession();
    void SpawnMultiplayerManagers();
    void DespawnMultiplayerManagers();
    void SpawnPlayers();

    void UpdateGameInfo(const GameInfo& info); // the server tells everybody
    void TellServerIsOk();                     // raises OnLoadFinished on every peer

    void RegisterPlayerObject(Engine::PlayerRef player, Engine::NetworkObject& object);
    void UnregisterPlayerObject(Engine::PlayerRef player);
    void RemovePlayerObject(Engine::PlayerRef player);
    void KickPlayer(Engine::PlayerRef player);

    MultiplayerStateMachine::States GetMultiplayerStates(MultiplayerStateMachine& stateMachine);
    MultiplayerStateType State() const; // IDLE without any
    void _Reset() override;

    // The way into the next matches, instead of the one through the backend.
    std::function<std::shared_ptr<Engine::Entrance>()> MakeEntrance;

    void OnCreated() override;
    void OnStart() override;
    void Describe(Engine::Fields& fields) override;

private:
    Engine::Routine Start(GameStart start, OnStarted OnCompleted, int number);
    void AskForToken(Engine::StartArgs args, OnStarted OnCompleted, int number);
    void LaunchAs(const AuthenticationValues& player, Engine::StartArgs args, OnStarted OnCompleted);
    void Launch(Engine::StartArgs args, OnStarted OnCompleted);
    Engine::Routine StartGameInternal(Engine::StartArgs args, OnStarted OnCompleted);
    void CreateNewNetworkRunner();
    void SetUpServer();
    Engine::Routine End(std::function<void()> OnCompleted, bool isManual);
    Engine::Routine Cancel(std::function<void()> OnCompleted);
    Engine::Routine ClearUp(Engine::Ref<Engine::SceneObject> ofThisMatch);
    void OnPlayerJoined(Engine::Runner& runner, Engine::PlayerRef player);
    void OnRunnerShutDown();
    Engine::NetworkObject* SpawnShared(const std::shared_ptr<Engine::Template>& what); // by the server
    void Despawn(Engine::NetworkBehaviour* shared) const;

    std::shared_ptr<MultiplayerMasterConfig> masterConfig;
    int roomFullStartDelay = 3; // this and the next ones in seconds
    float serverLoadingAdditionalWaitTime = 0, gameStartCountdownDuration = 5, countdownStartDelay = 0;
    float outroMaxResultWaitTime = 10;
    std::shared_ptr<Engine::Template> runnerTemplate, timerServiceTemplate, sessionTemplate,
        killManagerTemplate, multiplayerManagersTemplate;

    MultiplayerStateMachine* machine = nullptr; // which had its states from here, and outlives them
    Engine::Ref<Engine::Runner> runner;
    int runnerIndex = 0; // of the next one
    int startNumber = 0; // whoever starts, cancels or leaves makes earlier starts void
    Engine::Ref<NetworkSession> session;
    Engine::Ref<NetworkTimerService> timerService;
    Engine::Ref<Engine::SceneObject> managers;
    Engine::Ref<NetworkSceneSyncer> sceneSyncer;
    Engine::Ref<NetworkAwaitableProcessesManager> processesManager;
    std::optional<GameInfo> gameInfo;
    std::shared_ptr<Engine::SceneManager> dummySceneManager;
};

} // namespace Tovak
