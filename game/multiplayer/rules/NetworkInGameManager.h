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
class NetworkPlayerController;
class NetworkSession;
class RoundEndCondition;

// Referees one match. Every peer has one; the server decides, and tells each player his result.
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

    void SetNetworkRunner(Engine::Runner& newRunner) override { runner = newRunner; }
    void OnCreated() override;

    Engine::Event<const KillData&>& Kills() override;
    Engine::Event<uint8_t>& RoundEnds() override { return OnRoundFinished; }
    Player GetPlayer(Engine::PlayerRef player) const override;
    Player GetCurrentPlayer() const override;

private:
    Engine::Ref<Engine::Runner> runner;
    std::set<Engine::PlayerRef> finishedPlayers;
};

} // namespace Tovak
