/*
 * Ends a match: takes the result, whether it is there on entry or comes later by event, shows and
 * reports it, then exits. gotResult ties the paths together, as it lets one result through and
 * stops the timeout in OnUpdate. A client exits as soon as it has the result, while the server
 * stays until fewer than two players are counted. OnExit drops what OnEnter subscribed to.
 */
#include "game/multiplayer/session/states/OutroMultiplayerState.h"

#include "engine/content/EnumNames.h"
#include "engine/log/Log.h"
#include "engine/scene/World.h"
#include "game/campaign/ITutorialService.h"
#include "game/core/stats/IStatsService.h"
#include "game/core/utils/StringUtils.h"
#include "game/multiplayer/avatar/body/NetworkInputPropagator.h"
#include "game/multiplayer/rules/GameModeConfig.h"
#include "game/multiplayer/rules/NetworkInGameManager.h"
#include "game/multiplayer/session/NetworkSession.h"
#include "game/online/ISaveService.h"
#include "game/online/analytics/IGameAnalyticsService.h"

namespace Log = Engine::Log;

namespace Tovak {

OutroMultiplayerState::OutroMultiplayerState(MultiplayerManager& manager, float resultWaitTime,
                                             MultiplayerStateMachine& stateMachine)
    : MultiplayerState(manager, stateMachine), resultWaitTime(resultWaitTime)
{
}

void OutroMultiplayerState::OnEnter()
{
    Screens().UncoverAtOnce();
    Announce(MultiplayerStateType::OUTRO);
    timer = 0;
    Log::Info("Outro enter");
    // Has to be cleared before the result is looked at below, because OnMatchResult may run within
    // this call and tests it.
    gotResult = false;
    if (auto* input = NetworkInputPropagator::Instance())
        input->Stop();
    if (auto* analytics = ServiceProvider::FindService<IGameAnalyticsService>())
        analytics->OnStopMP(
            std::string(Engine::NameOf(multiplayerManager.CurrentGameModeConfig->GameModeType)));
    if (multiplayerManager.IsServer())
        multiplayerManager.Session()->OnPlayerCountUpdated.Add(this,
                                                               &OutroMultiplayerState::OnPlayerCountUpdated);
    NetworkInGameManager& match = *NetworkInGameManager::Instance();
    Log::Info(std::string("Outro enter ") + StringUtils::Written(!match.MatchResult));
    // The result may have come before this state was entered, and waiting for the event alone
    // could then miss it.
    if (match.MatchResult)
        OnMatchResult(*match.MatchResult);
    else
        match.OnMatchResult.Add(this, &OutroMultiplayerState::OnMatchResult);
}

void OutroMultiplayerState::OnMatchResult(const MatchResult& matchResult)
{
    // exchange returns the old value, so a second result stops here and the match isn't counted
    // twice in the stats.
    if (std::exchange(gotResult, true))
        return;
    const PlayerResultData& result = matchResult.playerResult;
    Log::Info("On match!  OUTRO KILL COUNT-> " + std::to_string(result.killCount) + " POSITION -> " +
              std::to_string(result.position));
    auto& stats = Service<IStatsService>();
    stats.Report(StatKey::ONLINE_MATCH_PLAYED, 1);
    stats.Report(result.isWin ? StatKey::ONLINE_MATCH_WON : StatKey::ONLINE_MATCH_LOSE, 1);
    const GameModeConfig& mode = *multiplayerManager.CurrentGameModeConfig;
    RankName ladder = {};
    const int rankBonus = mode.GetRankBonus(result, ladder);
    const bool counts = multiplayerManager.UseBackendMatchMaking(); // not where a player holds the match
    // Positions count from zero: position 0 is shown as 1, while the placement stat below gets the
    // plain 0.
    Screens().ShowResult(result.position + 1, counts ? rankBonus : 0, mode.GetRewards(result));
    stats.Report(StatKey::ONLINE_PLACEMENT, result.position);

    if (!multiplayerManager.IsServer()) {
        Log::Info("Player exiting game!");
        multiplayerManager.Exit({}, true);
    } else {
        const int players = multiplayerManager.Session()->PlayerCount;
        Log::Info("Server checking for players if can exit! " + std::to_string(players));
        // The others may have left before the result came. With more players still here,
        // OnPlayerCountUpdated does the exit later.
        if (players == 1) {
            Log::Info("Server/ client shutting down! + if playuer count == 1");
            multiplayerManager.Exit({}, true);
        }
    }
    if (Service<ITutorialService>().AllTutorialPassed())
        Service<ISaveService>().Save();
}

void OutroMultiplayerState::OnUpdate()
{
    // Once past the limit the timer stays there, so the timeout acts once. With a limit of 10, a
    // step from 9.99 to 10.01 exits in that frame, and the next frame returns here.
    if (gotResult || timer > resultWaitTime)
        return;
    timer += Engine::World::Get().GetTime().Delta();
    if (timer <= resultWaitTime)
        return;
    Log::Info("Failed to recieve match result exiting!");
    // Asked before Exit, so that the answer is about the match being left.
    const bool isServer = multiplayerManager.IsServer();
    multiplayerManager.Exit({}, true);
    if (!isServer)
        ReturnToHub(Engine::EndReason::Timeout);
}

// Who holds a match stays until the others are gone.
void OutroMultiplayerState::OnPlayerCountUpdated(uint8_t playerCount, Engine::PlayerRef, bool)
{
    if (playerCount >= 2)
        return;
    Log::Info("Client server shutting down ~ all players left!");
    multiplayerManager.Exit({}, true);
}

void OutroMultiplayerState::OnExit()
{
    // Session and match manager may be gone by now, so each is looked up again and checked.
    if (NetworkSession* session = multiplayerManager.Session())
        session->OnPlayerCountUpdated.RemoveAllOf(this);
    if (NetworkInGameManager* match = NetworkInGameManager::Instance())
        match->OnMatchResult.RemoveAllOf(this);
}

} // namespace Tovak
