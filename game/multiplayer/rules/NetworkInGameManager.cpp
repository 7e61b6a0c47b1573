#include "game/multiplayer/rules/NetworkInGameManager.h"

#include "engine/content/Template.h"
#include "engine/log/Log.h"
#include "engine/net/RunnerCall.h"
#include "engine/scene/PerWorld.h"
#include "engine/scene/WhileAlive.h"
#include "game/core/ITracker.h"
#include "game/core/ServiceProvider.h"
#include "game/core/time/ITimerService.h"
#include "game/multiplayer/arena/NetworkPlayerSpawner.h"
#include "game/multiplayer/arena/PlayerSpawnPoint.h"
#include "game/multiplayer/avatar/body/NetworkPlayerController.h"
#include "game/multiplayer/rules/GameModeConfig.h"
#include "game/multiplayer/rules/KillsManager.h"
#include "game/multiplayer/rules/NetworkGamePlayerManager.h"
#include "game/multiplayer/rules/conditions/EndGameCondition.h"
#include "game/multiplayer/rules/conditions/RoundEndCondition.h"
#include "game/multiplayer/search/IRankService.h"
#include "game/multiplayer/search/RankReports.h"
#include "game/multiplayer/session/GlobalRealtimeEventPublisher.h"
#include "game/multiplayer/session/MultiplayerManager.h"
#include "game/multiplayer/session/NetworkSession.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<NetworkInGameManager> registration("NetworkInGameManager");

constexpr float ExitDelay = 2; // seconds

const RunnerCall<MatchResult> RPC_SendMatchResult("SendMatchResult", Caller::StateAuthority,
                                                  [](Runner& runner, const MatchResult& result) {
                                                      Log::Info("Send MATCH RPC " +
                                                                std::to_string(runner.Tick()));
                                                      if (auto* match = NetworkInGameManager::Instance())
                                                          match->TakeResult(result);
                                                  });
const RunnerCall<uint8_t> RPC_SendRoundFinishedEvent("SendRoundFinishedEvent", Caller::StateAuthority,
                                                     [](Runner&, const uint8_t& winTeam) {
                                                         if (auto* match = NetworkInGameManager::Instance())
                                                             match->TakeRoundEnd(winTeam);
                                                     });

// A match server has no ladders to look at, only points to hand on.
void ReportRank(const std::string& backendId, int rankBonus, RankName ladder)
{
    if (auto* ranks = ServiceProvider::FindService<IRankService>())
        ranks->ReportRank(backendId, rankBonus, ladder);
    else
        RankReports::Add(backendId, rankBonus, ladder);
}

NetworkPlayerController* FindAvatar(PlayerRef player)
{
    const auto& avatars = MultiplayerManager::Instance()->PlayerObjects;
    const auto found = avatars.find(player);
    if (found == avatars.end() || !found->second) {
        Log::Info(" Net Object of player is nUll " + player.Text());
        return nullptr;
    }
    auto* controller = found->second->Find<NetworkPlayerController>();
    if (!controller)
        Log::Info("Can't find player controller on player " + player.Text());
    return controller;
}

} // namespace

NetworkInGameManager* NetworkInGameManager::Instance()
{
    return instanceOf<NetworkInGameManager>.Get().Get();
}

void NetworkInGameManager::OnCreated()
{
    instanceOf<NetworkInGameManager>.Set(this);
    ServiceProvider::AddOrReplaceService<IMatchFeed>(this);
}

void NetworkInGameManager::Init(std::shared_ptr<GameModeConfig> config, NetworkSession& newSession)
{
    if (gameModeConfig)
        return;
    gameModeConfig = std::move(config);
    session = &newSession;
    newSession.OnPlayerCountUpdated.Add(this, &NetworkInGameManager::OnPlayerCountUpdated);
    for (const auto& [player, data] : newSession.PlayerList.Entries()) {
        remainingPlayers.insert(player);
        PlayerListStatic.emplace(player, data);
    }
    if (IsServer())
        SpawnPlayManagers();
    KillsManager::Instance()->OnKillRender.Add(this, &NetworkInGameManager::OnPlayerKillRender);
    InitConditions();
    if (IsServer() && remainingPlayers.empty() && !gameHasFinished)
        Finish(); // all left on the way into the arena
}

void NetworkInGameManager::SpawnPlayManagers()
{
    for (const auto& prefab : gameModeConfig->GamePlayManagerPrefabs) {
        auto* manager = runner->Spawn(*prefab)->Find<NetworkGamePlayerManager>();
        gamePlayerManagers.emplace_back(manager);
        manager->InitManager();
    }
}

// A condition may report players as soon as it starts, and asks all for their results then.
void NetworkInGameManager::InitConditions()
{
    endGameConditions = gameModeConfig->GetEndGameConditions();
    for (const auto& condition : endGameConditions)
        condition->Init(this, [this](PlayerRef player, EndGameCondition& sender) {
            OnEndGameConditionHasBeenReachedForPlayer(player, sender);
        });
    if (!gameModeConfig->HasRounds())
        return;
    Service<ITimerService>().UpdateTimerCallbacks(
        Constants::RoundEndDelayTimerHandle, WhileAlive(*this, &NetworkInGameManager::OnRoundEndDelayFinshed),
        {});
    roundEndCondition = gameModeConfig->GetRoundEndCondition();
    roundEndCondition->Init(this, [this](uint8_t winTeam) { OnRoundEndConditionReached(winTeam); });
    if (auto* ticks = IsServer() ? GlobalRealtimeEventPublisher::Instance() : nullptr)
        ticks->OnFUN.Add(this, &NetworkInGameManager::OnFUN);
}

void NetworkInGameManager::StartPlay()
{
    if (gameHasFinished)
        return Log::Info("Can't start play cause match already finished");
    Log::Info("Start play event Called!");
    if (roundEndCondition)
        roundEndCondition->_Reset();
    roundEndReached = roundIsOver = false;
    for (const auto& manager : gamePlayerManagers)
        if (manager)
            manager->StartManager();
    OnStartPlay();
}

// The end of the match

void NetworkInGameManager::OnEndGameConditionHasBeenReachedForPlayer(PlayerRef player,
                                                                     EndGameCondition& sender)
{
    Log::Info("IN GAME MANAGER ~ End game condition " + sender.Name() + " game has already finished " +
              std::to_string(gameHasFinished) + " " + std::to_string(runner ? runner->Tick() : 0) +
              " player " + player.Text());
    if (!IsServer())
        return;
    remainingPlayers.erase(player);
    const bool isFirst = finishedPlayers.insert(player).second;
    if (const auto data = session->PlayerList.Find(player))
        SendResult(player, data->Team, isFirst);
    Log::Info("IN GAME MANAGER ~ End game condition reached REMAINING PLAYERS " +
              std::to_string(remainingPlayers.size()));
    if (remainingPlayers.empty())
        Finish();
}

// It may be sent again, when a later condition reports him too; it counts for the ladder once.
void NetworkInGameManager::SendResult(PlayerRef player, uint8_t team, bool isFirst)
{
    PlayerResultData result;
    result.team = team;
    result.player = player;
    for (const auto& condition : endGameConditions)
        condition->GetPlayerResultData(result);
    result.killCount = static_cast<uint8_t>(KillsManager::Instance()->GetPlayerKillCount(player));

    RankName ladder = {};
    const int rankBonus = gameModeConfig->GetRankBonus(result, ladder);
    const auto& backendIds = session->ConnectedPlayerBackendIds();
    if (const auto id = backendIds.find(player); isFirst && id != backendIds.end())
        ReportRank(id->second, rankBonus, ladder);

    setPlayerFinished.insert(player);
    if (player == runner->LocalPlayer())
        MatchResult = {result};
    else
        RPC_SendMatchResult(*runner, player, {result});
}

void NetworkInGameManager::TakeResult(const Tovak::MatchResult& result)
{
    if (result.playerResult.player != runner->LocalPlayer())
        return;
    gameHasFinished = true;
    MatchResult = result;
    OnMatchResult(result);
    OnGameFinished();
    StartRoutine(AllowExit());
}

void NetworkInGameManager::Finish()
{
    for (const auto& condition : endGameConditions)
        condition->OnPlayerEndGameConditionReached.RemoveAllOf(this);
    gameHasFinished = true;
    OnGameFinished();
    StartRoutine(AllowExit());
}

Routine NetworkInGameManager::AllowExit()
{
    Log::Info("IN GAME MANAGER ~ Invoke Can exit Event after 2secs");
    co_await RealSeconds(ExitDelay);
    OnCanExitGame();
}

void NetworkInGameManager::OnPlayerCountUpdated(uint8_t count, PlayerRef player, bool isNew)
{
    if (!isNew)
        remainingPlayers.erase(player);
    for (const auto& condition : endGameConditions)
        condition->OnPlayerCountUpdated(count, player, isNew);
    if (roundEndCondition)
        roundEndCondition->OnPlayerCountUpdated(count, player, isNew);
    Log::Info("In game manager REMAINING PLAYERS->" + std::to_string(remainingPlayers.size()));
    // Nobody is left of whom a condition could say that he is through.
    if (IsServer() && remainingPlayers.empty() && !gameHasFinished)
        Finish();
}

// Rounds

// Two who defeat each other fall within one frame: the second report makes it a draw.
void NetworkInGameManager::OnRoundEndConditionReached(uint8_t winTeam)
{
    Log::Info("IN GAME MANAGER ~ On Round End! " + std::to_string(runner->Tick()));
    if (!IsServer() || roundIsOver)
        return;
    roundWinTeam = winTeam;
    if (std::exchange(roundEndReached, true))
        return;
    for (const auto& manager : gamePlayerManagers)
        if (manager)
            manager->StopManager();
    for (const auto& [player, data] : session->PlayerList.Entries())
        Respawn(player, 0);
}

void NetworkInGameManager::OnFUN()
{
    for (const PlayerRef player : std::exchange(setPlayerFinished, {}))
        if (auto* avatar = FindAvatar(player))
            avatar->SetGameFinished();
    if (!std::exchange(roundEndReached, false))
        return;
    Log::Info("INVOKE ROUND END CONDITION! " + std::to_string(runner->Tick()));
    roundIsOver = true;
    OnRoundFinished(roundWinTeam);
    RPC_SendRoundFinishedEvent.ToAll(*runner, roundWinTeam);
}

void NetworkInGameManager::TakeRoundEnd(uint8_t winTeam)
{
    if (!gameModeConfig)
        return;
    if (!IsServer()) // which has raised it already
        OnRoundFinished(winTeam);
    Service<ITimerService>().RegisterTimer(Constants::RoundEndDelayTimerHandle,
                                           gameModeConfig->PreRespawnDelay, {}, {});
}

void NetworkInGameManager::OnRoundEndDelayFinshed()
{
    Log::Info("Round end delay finsihed!");
    if (!gameHasFinished)
        OnRoundStart();
}

// Kills

void NetworkInGameManager::OnPlayerKillRender(const KillData& killData)
{
    kills(killData);
    if (IsServer() && killData.Target && !gameModeConfig->HasRounds() && gameModeConfig->RespawnDelay > 0)
        Respawn(killData.Target, gameModeConfig->RespawnDelay);
}

void NetworkInGameManager::Respawn(PlayerRef player, float respawnDelay)
{
    try {
        Log::Info("Respawn player " + player.Text());
        auto* avatar = FindAvatar(player);
        if (!avatar)
            return;
        auto* spawner = Service<ITracker<NetworkPlayerSpawner>>().GetRandom();
        const uint8_t team = PlayerListStatic.at(player).Team;
        const PlayerSpawnPoint* point =
            spawner ? spawner->GetAvailableSpawnPoint(team, gameModeConfig->TeamsCount) : nullptr;
        if (!point)
            throw std::runtime_error("the arena has no place for him");
        avatar->SetRespawnPointID(point->ID);
        avatar->InitRespawnSequence(gameModeConfig->PreRespawnDelay, respawnDelay);
    } catch (...) {
        Log::Failure("Respawn", std::current_exception());
    }
}

// What screens ask

IMatchFeed::Player NetworkInGameManager::GetPlayer(PlayerRef player) const
{
    const auto found = PlayerListStatic.find(player);
    return found == PlayerListStatic.end() ? Player() : Player{found->second.UserName, found->second.Team};
}

std::string NetworkInGameManager::RivalName() const
{
    const auto isRival = [own = CurrentPlayer()](const auto& entry) { return entry.first != own; };
    const auto rival = std::ranges::find_if(PlayerListStatic, isRival);
    return rival == PlayerListStatic.end() ? "" : rival->second.UserName;
}

PlayerRef NetworkInGameManager::CurrentPlayer() const
{
    return runner ? runner->LocalPlayer() : PlayerRef();
}

} // namespace Tovak
