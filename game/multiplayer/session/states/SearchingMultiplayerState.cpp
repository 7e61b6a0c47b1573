/*
 * Runs one search for a match. On entry it asks for rank, remote config, ban data and a realtime
 * token without waiting in between, and OnUpdate goes on once all four have answered well. Then it
 * either queues at the backend, which names a session to join, or starts a game directly. Answers
 * pass through OfThisSearch, so those of a search that was left are dropped. Success leads to
 * IN_ROOM_WAITING; a refusal, a failure or the player's own shutdown leads to IDLE.
 */
#include "game/multiplayer/session/states/SearchingMultiplayerState.h"

#include "backend/Result.h"
#include "engine/content/EnumNames.h"
#include "engine/log/Log.h"
#include "game/core/IEventAggregator.h"
#include "game/core/TypeName.h"
#include "game/core/events/MultiplayerEvents.h"
#include "game/core/time/ITimerService.h"
#include "game/core/utils/StringUtils.h"
#include "game/multiplayer/rules/GameModeConfig.h"
#include "game/multiplayer/search/BackendMatchmakingProvider.h"
#include "game/multiplayer/search/IBanService.h"
#include "game/multiplayer/search/IRankService.h"
#include "game/online/account/AuthenticationValues.h"
#include "game/online/account/IAuthService.h"
#include "game/online/configuration/IRemoteConfigService.h"
#include "game/ui/framework/navigator/IUIScreenController.h"

using Engine::EndReason;
using Engine::StartMode;
namespace Log = Engine::Log;

namespace Tovak {

namespace {

BackendMatchmakingProvider& Matchmaking()
{
    return *BackendMatchmakingProvider::Instance();
}

} // namespace

// Whether the backend makes the matches is asked once, here; a later change in the manager isn't
// noticed by this state.
SearchingMultiplayerState::SearchingMultiplayerState(MultiplayerManager& manager,
                                                     MultiplayerStateMachine& stateMachine)
    : MultiplayerState(manager, stateMachine), useBackendMatchmaking(manager.UseBackendMatchMaking())
{
}

void SearchingMultiplayerState::OnEnter()
{
    if (const auto* timers = ServiceProvider::FindService<ITimerService>())
        Log::Info("IN ROOM MP UI enter searching time service type " +
                  std::string(Engine::NameOf(timers->Type())));
    // Noted before ShowSearching changes the screen, because TellBan is later given the one the
    // player came from.
    stateMachine.SetBlackBoardValue(Constants::ENTER_SEARCHING_UI_SCREEN, Screens().Current());
    Screens().ShowSearching();

    // Raised before anything is asked. An answer to search 1 that arrives during search 2 carries
    // the number 1 and is dropped.
    ++searchNumber;
    authValues = nullptr;
    startSequenceFinished = waitingServer = rankUpdated = banDataUpdated = gameConfigUpdated = false;
    // Must be set before AskWhetherAllowed, since OfThisSearch drops answers while it is false,
    // even those that come at once.
    isActive = true;
    Announce(MultiplayerStateType::SEARCHING);
    isShuttingDown = false;
    gameModeConfig = Mode();
    multiplayerManager._Reset();
    multiplayerManager.OnManualShutDownInitiated.Add(
        this, &SearchingMultiplayerState::OnManualShutDownInitiatedHandler);
    multiplayerManager.OnManualShutDownFinished.Add(
        this, &SearchingMultiplayerState::OnManualShutDownFinishedHandler);
    Matchmaking().OnPollingTicketStatus.Add(this, &SearchingMultiplayerState::OnTickedPollingStatus);
    AskWhetherAllowed();
}

// An answer may come at once, and end the search.
void SearchingMultiplayerState::AskWhetherAllowed()
{
    Service<IRankService>().UpdateCurrentPlayerRankEntry(gameModeConfig->RankName,
                                                         OfThisSearch([this] { OnRankUpdated(); }));
    // Needs no check of isActive, because the rank answer before it never ends the search.
    Service<IRemoteConfigService>().FetchRemoteConfig(OfThisSearch(
        [this](int code, const RemoteGameConfig& config) { OnGameConfigUpdated(code, config); }));
    // If the config answer has already led out of this state, OnExit has cleared isActive and the
    // remaining questions are not asked.
    if (isActive)
        Service<IBanService>().FetchBanData(OfThisSearch(
            [this](int code, const std::optional<BanData>& data) { OnBanDataUpdated(code, data); }));
    if (isActive)
        Service<IAuthService>().GetRealtimeAuthToken(
            OfThisSearch([this](const std::optional<AuthenticationValues>& values, int code) {
                OnRealtimeAuthValue(values, code);
            }));
}

void SearchingMultiplayerState::OnExit()
{
    isActive = false;
    multiplayerManager.OnManualShutDownInitiated.RemoveAllOf(this);
    multiplayerManager.OnManualShutDownFinished.RemoveAllOf(this);
    Matchmaking().OnPollingTicketStatus.RemoveAllOf(this);
}

void SearchingMultiplayerState::GiveUp(IMatchScreens::Failure failure)
{
    Screens().TellFailure(failure);
    stateMachine.ChangeState(MultiplayerStateType::IDLE);
}

// May he play?

void SearchingMultiplayerState::OnRankUpdated()
{
    Log::Info("SEARCHING ~ On Rank Updated");
    // Only that the update has ended matters here; the rank itself is not looked at.
    rankUpdated = true;
}

void SearchingMultiplayerState::OnGameConfigUpdated(int code, const RemoteGameConfig& config)
{
    // A config that can't be fetched counts as not available, unlike ban data, where a failed
    // fetch lets the player in.
    const bool isAvailable = code == 0 && config.isLatest && config.MPAvailable && config.versionCode > 0;
    Log::Info(std::string("SEARCHING ~ On Game Config Updated MP available ") +
              StringUtils::Written(isAvailable));
    if (isAvailable)
        gameConfigUpdated = true;
    else
        GiveUp(IMatchScreens::Failure::SEARCHING);
}

// Whoever can't be asked about is let in.
void SearchingMultiplayerState::OnBanDataUpdated(int code, const std::optional<BanData>& data)
{
    Log::Info("SEARCHING ~ On Ban Data updated ");
    // An error code, missing data or an expired ban all give true. Only code 0 with a ban still
    // running gives false and goes on below.
    banDataUpdated = code != 0 || !data || data->HasExpired();
    if (banDataUpdated)
        return;
    const auto before = stateMachine.GetBlackboardValue<Engine::Ref<IUIScreenController>>(
        Constants::ENTER_SEARCHING_UI_SCREEN);
    if (const IUIScreenController* screen = before.Get())
        Log::Info("SEARCHING screen current " + FullNameOf(typeid(*screen)));
    // Getting here means that data is present, as banDataUpdated would be true otherwise.
    Screens().TellBan(*data, before);
    stateMachine.ChangeState(MultiplayerStateType::IDLE);
}

void SearchingMultiplayerState::OnRealtimeAuthValue(const std::optional<AuthenticationValues>& value,
                                                    int code)
{
    Log::Info("SEARCHING ~ On Realtime Tocken updated " + Backend::NameOf(code));
    // There is no flag for the token: OnUpdate takes a non-null authValues as the sign that it has
    // come.
    if (code == 0 && value)
        authValues = std::make_shared<AuthenticationValues>(*value);
    else
        GiveUp(IMatchScreens::Failure::SEARCHING);
}

// The match

void SearchingMultiplayerState::OnUpdate()
{
    if (startSequenceFinished || !rankUpdated || !banDataUpdated || !gameConfigUpdated || !authValues)
        return;
    // Set before the start, because OnUpdate keeps running while the match is being looked for and
    // would otherwise start another.
    startSequenceFinished = true;
    if (!useBackendMatchmaking) {
        const StartMode mode =
            multiplayerManager.AllowClientAsServer() ? StartMode::HostOrClient : StartMode::Client;
        Log::Info("Start Realtime self as " + std::string(Engine::NameOf(mode)));
        // No session name, so any match will do. OnMatchFound refuses an empty name for the same
        // reason, since there one certain match is meant.
        return StartGame(mode, {});
    }
    Service<IEventAggregator>().Invoke(this, OnMatchMakingSearchingStartedEventArgs());
    Matchmaking().EnterMatchMaking(
        *gameModeConfig, OfThisSearch([this](const std::string& session) { OnMatchFound(session); }),
        OfThisSearch([this](int code) { OnMatchError(Backend::NameOf(code)); }));
}

void SearchingMultiplayerState::OnTickedPollingStatus(BackendTicketStatus status)
{
    if (status != BackendTicketStatus::MATCHED && status != BackendTicketStatus::WAITING_FOR_SERVER)
        return;
    waitingServer = true;
    // Polling can report these statuses repeatedly; unsubscribing at the first one shows the room
    // once.
    Matchmaking().OnPollingTicketStatus.RemoveAllOf(this);
    Screens().ShowRoom();
}

void SearchingMultiplayerState::OnMatchFound(const std::string& sessionName)
{
    if (sessionName.empty()) // it would mean any match
        return OnMatchError("the server has no port for players");
    Log::Info("On Match found starting Realtime!");
    StartGame(StartMode::Client, sessionName);
}

void SearchingMultiplayerState::OnMatchError(const std::string& error)
{
    Log::Info("Failed to find match " + error);
    // Once the room has been shown, the player is told of a failure in the room rather than of a
    // failed search.
    GiveUp(waitingServer ? IMatchScreens::Failure::IN_ROOM : IMatchScreens::Failure::SEARCHING);
}

void SearchingMultiplayerState::StartGame(StartMode mode, const std::string& sessionName)
{
    const auto completed = [this](bool success, EndReason reason) { OnStartGameCompleted(success, reason); };
    multiplayerManager.StartGame(
        {.mode = mode,
         .sessionName = sessionName,
         .playerCount = gameModeConfig->MaxPlayers,
         .sessionProperties = MultiplayerManager::GetSessionProperties(*gameModeConfig),
         .authValue = authValues},
        OfThisSearch(completed));
}

void SearchingMultiplayerState::OnStartGameCompleted(bool success, EndReason reason)
{
    // The player is already leaving, so neither outcome counts: no failure is shown, and
    // OnManualShutDownFinishedHandler changes to IDLE.
    if (isShuttingDown)
        return;
    if (success) {
        Log::Info(std::string("SUCCESS JOINED SERVER! ") +
                  StringUtils::Written(multiplayerManager.IsServer()));
        multiplayerManager.PrepareMatch();
        return stateMachine.ChangeState(MultiplayerStateType::IN_ROOM_WAITING);
    }
    Log::Info("Failed to join any room! " + std::string(Engine::NameOf(reason)));
    GiveUp(IMatchScreens::Failure::JOINING);
}

// The player's own end of it. That of a match before this search is none of its business.

void SearchingMultiplayerState::OnManualShutDownInitiatedHandler()
{
    Matchmaking().CancelAllTickets();
    // Makes OnStartGameCompleted ignore the start under way, and lets the finished handler tell
    // this shutdown from one begun before the search.
    isShuttingDown = true;
}

void SearchingMultiplayerState::OnManualShutDownFinishedHandler()
{
    if (isShuttingDown)
        stateMachine.ChangeState(MultiplayerStateType::IDLE);
}

} // namespace Tovak
