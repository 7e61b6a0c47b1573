/*
 * Holds back the start of a match until the players in the room have reported ready. A peer
 * reports through TellReady, whose remote call ends in OnClientReady and sets the player's flag in
 * readyClients. StartProcess fills that map from the session's list and starts WaitForPlayers,
 * which checks it once a frame and kicks those who take too long. Arrivals and departures during
 * the wait change the map through OnPlayerCountUpdated.
 */
#include "game/multiplayer/session/loading/NetworkReadyStateManager.h"

#include "engine/log/Log.h"
#include "engine/net/RunnerCall.h"
#include "engine/scene/PerWorld.h"
#include "engine/scene/World.h"
#include "game/core/utils/StringUtils.h"
#include "game/multiplayer/session/MultiplayerManager.h"
#include "game/multiplayer/session/NetworkEventsDispatcher.h"
#include "game/multiplayer/session/NetworkSession.h"

#include <algorithm>

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<NetworkReadyStateManager> registration("NetworkReadyStateManager");

const RunnerCall<PlayerRef> RPC_ClientIsReady("ClientIsReady", Caller::Anyone,
                                              [](Runner& runner, const PlayerRef& player) {
                                                  NetworkReadyStateManager* manager =
                                                      instanceOf<NetworkReadyStateManager>.Get().Get();
                                                  // The call does nothing where no manager stands, and
                                                  // a peer can report nobody but itself.
                                                  if (manager && player == runner.Sender())
                                                      manager->OnClientReady(player);
                                              });

} // namespace

void NetworkReadyStateManager::TellReady(Runner& runner)
{
    RPC_ClientIsReady(runner, PlayerRef(), runner.LocalPlayer());
}

void NetworkReadyStateManager::OnCreated()
{
    instanceOf<NetworkReadyStateManager>.Set(this);
    // The dispatcher of this match has to exist before this component does, as it is used
    // unchecked.
    NetworkEventsDispatcher::Instance()->OnShutDownEvent.Add(this,
                                                             &NetworkReadyStateManager::OnRunnerShutDown);
}

void NetworkReadyStateManager::StartProcess(Finished finished)
{
    MultiplayerManager& match = *Find<MultiplayerManager>();
    Log::Info(std::string("READY MANAGE ~ Start ready state process ") +
              StringUtils::Written(!match.GetRunner()));
    OnProcessFinished = std::move(finished);
    for (const auto& [player, data] : match.Session()->PlayerList.Entries()) {
        Log::Info("READY MANAGE ~ Adding player in ready list -> " + player.Text());
        // emplace leaves an existing entry as it is, so a player whose report came before this
        // process started stays ready.
        if (readyClients.emplace(player, false).second)
            Log::Info("READY MANAGE ~ Adding pl in list -> Doesn't exist " + player.Text());
        else
            Log::Info("READY MANAGE ~ Player exist already! " + player.Text());
    }
    match.Session()->OnPlayerCountUpdated.Add(this, &NetworkReadyStateManager::OnPlayerCountUpdated);
    // The local player needs no report of his own. A dedicated server has none and skips this.
    if (const PlayerRef self = match.GetRunner()->LocalPlayer()) {
        readyClients[self] = true;
        Log::Info("READY MANAGE ~ Setting serverclient ready-> " + self.Text() + "  True");
    }
    // A wait that is still running is ended first, so that two of them never report for the same
    // start.
    processRoutine.Stop();
    waitTimer = 0;
    processRoutine = StartRoutine(WaitForPlayers());
}

void NetworkReadyStateManager::OnClientReady(PlayerRef player)
{
    // For a player not yet in the map this creates the entry, so that an early report is kept
    // until StartProcess runs.
    if (std::exchange(readyClients[player], true)) // a changed game may say it as often as it likes
        return;
    Log::Info("READY MANAGE ~ CLIENT IS READY RPC! " + player.Text());
    Log::Info("READY MANAGE ~ Client added-> " + player.Text() + " -> True");
}

// Whoever joins during the wait has to report too, and whoever leaves is no longer waited for.
void NetworkReadyStateManager::OnPlayerCountUpdated(uint8_t, PlayerRef player, bool isNew)
{
    if (isNew)
        readyClients.emplace(player, false);
    else
        readyClients.erase(player);
}

Routine NetworkReadyStateManager::WaitForPlayers()
{
    Log::Info("READY MANAGE ~ Start wait for players");
    co_await NextFrame();
    // An empty map passes as ready, so the wait also ends, with success, when everybody has left.
    while (!std::ranges::all_of(readyClients, [](const auto& client) { return client.second; })) {
        waitTimer += GetWorld().GetTime().Delta();
        if (waitTimer > maxWaitTime)
            KickLatePlayers();
        co_await NextFrame();
    }
    co_await NextFrame();
    Log::Info("READY MANAGE ~ Wait for clients finished!");
    // The session may be gone by now. Unsubscribing comes before the report, so that later
    // arrivals no longer change the map.
    if (NetworkSession* session = Find<MultiplayerManager>()->Session())
        session->OnPlayerCountUpdated.Remove(this, &NetworkReadyStateManager::OnPlayerCountUpdated);
    OnProcessFinished(*this, true);
}

void NetworkReadyStateManager::KickLatePlayers()
{
    // Starting the time anew gives those kicked another maxWaitTime to drop out of the map,
    // instead of being kicked again in the next frame.
    waitTimer = 0;
    MultiplayerManager& match = *Find<MultiplayerManager>();
    for (const auto& [player, isReady] : std::map(readyClients)) // who goes leaves the list
        if (!isReady)
            match.KickPlayer(player);
}

void NetworkReadyStateManager::Abort()
{
    // Stopping the routine first makes sure that it no longer reports, since the callback is
    // emptied below and calling an empty one would throw.
    processRoutine.Stop();
    if (NetworkSession* session = Find<MultiplayerManager>()->Session())
        session->OnPlayerCountUpdated.Remove(this, &NetworkReadyStateManager::OnPlayerCountUpdated);
    OnProcessFinished = nullptr;
}

} // namespace Tovak
