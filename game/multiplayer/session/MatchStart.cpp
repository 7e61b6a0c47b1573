// How the manager of a match starts its runner, and ends it.
#include "backend/Result.h"
#include "engine/content/EnumNames.h"
#include "engine/content/Template.h"
#include "engine/log/Log.h"
#include "game/campaign/spawning/SpawnPoint.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/core/events/MultiplayerEvents.h"
#include "game/core/time/LocalTimerService.h"
#include "game/multiplayer/avatar/pickups/NetworkSpawner.h"
#include "game/multiplayer/rules/GameModeConfig.h"
#include "game/multiplayer/session/GlobalRealtimeEventPublisher.h"
#include "game/multiplayer/session/INetworkRunnerDependant.h"
#include "game/multiplayer/session/MultiplayerManager.h"
#include "game/multiplayer/session/NetworkEventsDispatcher.h"
#include "game/multiplayer/session/NetworkTimerService.h"
#include "game/online/BackendConnection.h"
#include "game/online/MatchEntrance.h"
#include "game/online/account/AuthenticationValues.h"
#include "game/online/account/IAuthService.h"

using namespace Engine;

namespace Tovak {

namespace {

template <class Event> void Publish(const MultiplayerManager& manager, const Event& event)
{
    Service<IEventAggregator>().Invoke(&manager, event);
}

} // namespace

// The mode too: who holds a match for three against three has no place for a duellist.
MultiplayerManager::SessionProperties MultiplayerManager::GetSessionProperties(const GameModeConfig& gameMode)
{
    return {{"T", Instance()->UseBackendMatchMaking() ? "true" : "false"},
            {"GameMode", std::string(NameOf(gameMode.GameModeType))}};
}

// Each start takes a new number, and Exit and CancelSearching raise it as well. A start still
// waiting compares its own number with the current one: if start 4 waits for a shutdown when start
// 5 comes, 4 is no longer current and ends as Cancelled.
void MultiplayerManager::StartGame(GameStart start, OnStarted OnCompleted)
{
    StartRoutine(Start(std::move(start), std::move(OnCompleted), ++startNumber));
}

Routine MultiplayerManager::Start(GameStart start, OnStarted OnCompleted, int number)
{
    // The old runner must be down before CreateNewNetworkRunner destroys its object.
    if (runner && runner->IsRunning()) {
        Log::Info("Runner already running waiting for shut down first!");
        co_await runner->Shutdown();
    }
    if (number != startNumber) { // cancelled meanwhile
        OnCompleted(false, EndReason::Cancelled);
        co_return;
    }
    // Only a start that is still current may clear away. The old managers and avatars belong to
    // the last runner, so they go before anyone hears that a new match starts.
    DespawnMultiplayerManagers();
    CreateNewNetworkRunner();
    PlayerObjects.clear();
    Publish(*this, OnMultiplayerStartingEventArgs());

    StartArgs args;
    args.mode = start.mode;
    args.sessionName = start.sessionName;
    // A client joins what exists and doesn't set its size: with playerCount 6 it passes 0, while
    // the other modes pass 6.
    args.playerCount = start.mode == StartMode::Client ? 0 : start.playerCount;
    args.properties = start.sessionProperties;
    args.address = start.address;
    args.scenes = dummySceneManager;
    // noAuth wins even if authValue is given. Only without either is the backend asked, which is
    // why the number goes along to be checked again.
    if (start.noAuth)
        Launch(args, OnCompleted);
    else if (start.authValue)
        LaunchAs(*start.authValue, args, OnCompleted);
    else
        AskForToken(args, OnCompleted, number);
}

void MultiplayerManager::AskForToken(StartArgs args, OnStarted OnCompleted, int number)
{
    const auto answer = [this, args = std::move(args), OnCompleted,
                         number](const std::optional<AuthenticationValues>& values, int code) {
        // The answer can come long after the question, when the player has cancelled or a newer
        // start has taken over.
        if (number != startNumber)
            return OnCompleted(false, EndReason::Cancelled);
        // Code 0 without values counts as a failure too.
        if (code == 0 && values)
            return LaunchAs(*values, args, OnCompleted);
        Log::Error("Failed to get auth token from backend! " + Backend::NameOf(code));
        OnCompleted(false, EndReason::InvalidAuthentication);
    };
    try {
        Service<IAuthService>().GetRealtimeAuthToken(WhileAlive(*this, answer));
    } catch (...) {
        // A request that throws ends like a refused one, so the caller hears of it through
        // OnCompleted.
        Log::Failure("FAiled to fetch realtime auth token! ", std::current_exception());
        OnCompleted(false, EndReason::InvalidAuthentication);
    }
}

void MultiplayerManager::LaunchAs(const AuthenticationValues& player, StartArgs args, OnStarted OnCompleted)
{
    Log::Info("Got backend realtime auth token");
    args.playerId = player.username;
    args.token = player.token;
    Launch(std::move(args), std::move(OnCompleted));
}

void MultiplayerManager::Launch(StartArgs args, OnStarted OnCompleted)
{
    StartRoutine(StartGameInternal(std::move(args), std::move(OnCompleted)));
}

void MultiplayerManager::CreateNewNetworkRunner()
{
    if (runner)
        runner->Object().Destroy();
    SceneObject& made = runnerTemplate->Instantiate(&Object());
    made.SetName(std::to_string(runnerIndex++));
    runner = made.Find<Runner>();
    // Dependants already here get the new runner now; those made later with the managers get it in
    // SpawnMultiplayerManagers.
    for (INetworkRunnerDependant* dependant : Object().FindAll<INetworkRunnerDependant>())
        dependant->SetNetworkRunner(*runner);
    NetworkEventsDispatcher& events = *made.Find<NetworkEventsDispatcher>();
    // Hooked up before the runner's Start, so that no early join or shutdown is missed.
    events.OnPlayerJoinedEvent.Add(this, &MultiplayerManager::OnPlayerJoined);
    events.OnShutDownEvent.Add(this, &MultiplayerManager::OnRunnerShutDown);
}

Routine MultiplayerManager::StartGameInternal(StartArgs args, OnStarted OnCompleted)
{
    const std::shared_ptr<Entrance> entrance =
        MakeEntrance ? MakeEntrance() : std::make_shared<MatchEntrance>();
    const EndReason result = co_await runner->Start(args, entrance);
    Log::Info("The runner's start: " + std::string(NameOf(result)));
    if (result == EndReason::Ok) {
        // The server's spawners are in place before the start is published, so its listeners may
        // use them.
        if (runner->IsServer())
            SetUpServer();
        Publish(*this, OnMultiplayerStartEventArgs());
    } else
        Publish(*this, OnMultiplayerStartFailedEventArgs());
    OnCompleted(result == EndReason::Ok, result);
}

void MultiplayerManager::SetUpServer()
{
    BulletSpawner = Object().AddComponent<NetworkSpawner>();
    BulletSpawner->Setup(SpawnPointType::BULLETS);
    EffectsSpawner = Object().AddComponent<NetworkSpawner>();
    EffectsSpawner->Setup(SpawnPointType::BUFFS);
    SpawnShared(killManagerTemplate);
    runner->AddBehaviour(runner->Object().AddComponent<GlobalRealtimeEventPublisher>());
}

// The end. The next match may have begun before all of it is over.

void MultiplayerManager::OnRunnerShutDown()
{
    if (Object().IsActive()) // else the game ends
        StartRoutine(ClearUp(managers));
}

// The last screens of the match may still ask its managers.
Routine MultiplayerManager::ClearUp(Ref<SceneObject> ofThisMatch)
{
    co_await NextFrame();
    co_await NextFrame();
    // If a new start has meanwhile removed or replaced them, there is nothing left to remove for
    // this match.
    if (ofThisMatch && managers == ofThisMatch)
        DespawnMultiplayerManagers();
    if (!ServiceProvider::FindService<ITimerService>())
        ServiceProvider::AddOrReplaceService<ITimerService>(std::make_shared<LocalTimerService>());
}

void MultiplayerManager::Exit(std::function<void()> OnCompleted, bool isManual)
{
    // Cancels a start that is still waiting for a shutdown or for its token.
    ++startNumber;
    StartRoutine(End(std::move(OnCompleted), isManual));
}

Routine MultiplayerManager::End(std::function<void()> OnCompleted, bool isManual)
{
    // Both are remembered because a new match may replace the members while the shutdown is
    // awaited; the timers are despawned only if they are still those of the match that ends.
    const Ref<Runner> ending = runner;
    const Ref<NetworkTimerService> itsTimers = timerService;
    if (isManual)
        OnManualShutDownInitiated();
    if (ending && ending->IsRunning()) {
        Log::Info("Exiting Realtime");
        co_await ending->Shutdown();
        if (timerService == itsTimers)
            DespawnTimerService();
    }
    // Reached also when nothing was running, so the caller gets his answer without a match to
    // leave.
    Publish(*this, OnMultiplayerExitEventArgs());
    OnManualShutDownFinished();
    if (OnCompleted)
        OnCompleted();
    Log::Info("Exited Realtime");
}

void MultiplayerManager::CancelSearching(std::function<void()> OnCompleted)
{
    Log::Info("Cancele searching!");
    ++startNumber;
    StartRoutine(Cancel(std::move(OnCompleted)));
}

// Goes further than End: it shuts the runner down without asking whether it is running, and
// destroys its object afterwards.
Routine MultiplayerManager::Cancel(std::function<void()> OnCompleted)
{
    OnManualShutDownInitiated();
    const Ref<Runner> ending = runner;
    if (ending)
        co_await ending->Shutdown();
    // Asked again, since the object may have gone with the shutdown.
    if (ending) {
        Log::Info("Runner still exists after destory! ");
        ending->Object().Destroy();
    }
    OnManualShutDownFinished();
    if (OnCompleted)
        OnCompleted();
}

} // namespace Tovak
