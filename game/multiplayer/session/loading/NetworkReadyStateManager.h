#pragma once

#include "engine/net/PlayerRef.h"
#include "engine/scene/Component.h"
#include "game/multiplayer/session/loading/IAwaitableProcessHandler.h"

#include <map>

namespace Engine {
class Runner;
enum class EndReason : uint8_t;
} // namespace Engine

namespace Tovak {

// The server's wait until every player has loaded the map. Whoever takes too long has to go. It counts from
// the full room on, as a phone may be ready before the server begins to wait.
class NetworkReadyStateManager : public Engine::Component, public IAwaitableProcessHandler
{
public:
    float maxWaitTime = 30; // seconds

    // From a player's phone, which has loaded the map.
    static void TellReady(Engine::Runner& runner);

    void OnClientReady(Engine::PlayerRef player); // he said so himself

    void OnCreated() override;
    void StartProcess(Finished OnProcessFinished) override;
    void Abort() override;

private:
    Engine::Routine WaitForPlayers();
    void OnPlayerCountUpdated(uint8_t count, Engine::PlayerRef player, bool isNew);
    void OnRunnerShutDown() { Remove(); }
    void KickLatePlayers();

    std::map<Engine::PlayerRef, bool> readyClients;
    Finished OnProcessFinished;
    Engine::RoutineHandle processRoutine;
    float waitTimer = 0;
};

} // namespace Tovak
