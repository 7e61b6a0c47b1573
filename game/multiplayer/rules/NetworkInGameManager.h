#pragma once

#include "engine/net/Runner.h"
#include "game/multiplayer/rules/IMatchFeed.h"
#include "game/multiplayer/rules/MatchResult.h"
#include "game/multiplayer/session/INetworkRunnerDependant.h"
#include "game/multiplayer/session/NetworkPlayerData.h"

#include <map>
#include <optional>
#include <set>

namespace Tovak {

class EndGameCondition;
class GameModeConfig;
class NetworkGamePlayerManager;
class NetworkSession;
class RoundEndCondition;

// Referees one match. Every peer has one; the server's decides, and tells each player his result.
class NetworkInGameManager : public Engine::Component, public INetworkRunnerDependant, public IMatchFeed
{
public:
    using PlayerData = std::map<Engine::PlayerRef, NetworkPlayerData>;

    static NetworkInGameManager* Instance(); // of the match begun last; none once it is over

    Engine::Event<> OnGameFinished; // for this peer
    Engine::Event<> OnCanExitGame;  // a moment later, so that the end is seen
    Engine::Event<const Tovak::MatchResult&> OnMatchResult;
    Engine::Event<uint8_t> OnRoundFinished; // with the winning team, 255 for none
    Engine::Event<> OnRoundStart;           // its countdown begins
    Engine::Event<> OnStartPlay;            // and is over

    std::optional<Tovak::MatchResult> MatchResult; // this peer's own
    PlayerData PlayerListStatic;                   // as the match began: who leaves stays in it

    // At the end of each start countdown; only the first one counts.
    void Init(std::shared_ptr<GameModeConfig> config, NetworkSession& session);
    void StartPlay();
    bool PlayerHasFinished(Engine::PlayerRef player) const { return finishedPlayers.contains(player); }

    void SetNetworkRunner(Engine::Runner& newRunner) override { runner = &newRunner; }
    void OnCreated() override;

    Engine::Event<const KillData&>& Kills() override { return kills; }
    Engine::Event<uint8_t>& RoundEnds() override { return OnRoundFinished; }
    Engine::Event<>& End() override { return OnGameFinished; }
    bool HasWon() const override { return MatchResult && MatchResult->playerResult.isWin; }
    Player GetPlayer(Engine::PlayerRef player) const override;
    std::string RivalName() const override;
    Engine::PlayerRef CurrentPlayer() const override;

    // What the server says.
    void TakeResult(const Tovak::MatchResult& result);
    void TakeRoundEnd(uint8_t winTeam);

private:
    // Only the server acts on these two.
    void OnEndGameConditionHasBeenReachedForPlayer(Engine::PlayerRef player, EndGameCondition& sender);
    void OnRoundEndConditionReached(uint8_t winTeam);
    void OnRoundEndDelayFinshed();
    void OnPlayerKillRender(const KillData& killData);
    void OnPlayerCountUpdated(uint8_t count, Engine::PlayerRef player, bool isNew);
    void OnFUN();

    void SpawnPlayManagers();
    void InitConditions();
    void SendResult(Engine::PlayerRef player, uint8_t team, bool isFirst);
    void Respawn(Engine::PlayerRef player, float respawnDelay);
    void Finish();
    Engine::Routine AllowExit();

    bool IsServer() const { return runner && runner->IsServer(); }

    Engine::Ref<Engine::Runner> runner;
    Engine::Ref<NetworkSession> session;
    std::shared_ptr<GameModeConfig> gameModeConfig; // none before Init
    std::vector<std::shared_ptr<EndGameCondition>> endGameConditions;
    std::shared_ptr<RoundEndCondition> roundEndCondition; // none in modes without rounds
    bool gameHasFinished = false;
    Engine::Event<const KillData&> kills;

    // Only the server's
    std::set<Engine::PlayerRef> remainingPlayers, finishedPlayers; // without and with a result
    std::set<Engine::PlayerRef> setPlayerFinished;                 // whose avatars have yet to stop
    std::vector<Engine::Ref<NetworkGamePlayerManager>> gamePlayerManagers;
    bool roundEndReached = false; // to be told with the next tick
    bool roundIsOver = false;     // told; until the next one begins nobody can win it again
    uint8_t roundWinTeam = 0;
};

} // namespace Tovak
