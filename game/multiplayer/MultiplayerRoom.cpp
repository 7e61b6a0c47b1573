/*
 * Brings online matches into the game: it registers their services and trackers and builds the
 * state that runs a match.
 */
#include "game/multiplayer/MultiplayerRoom.h"

#include "engine/content/Fields.h"
#include "game/core/GameFlow.h"
#include "game/core/ServiceRoster.h"
#include "game/multiplayer/search/IRankService.h"
#include "game/multiplayer/session/MatchScreens.h"
#include "game/multiplayer/session/MultiplayerGameState.h"
#include "game/multiplayer/session/MultiplayerManager.h"

namespace Tovak {

class NetworkPlayerSpawner;

void MultiplayerRoom::Describe(Engine::Fields& f)
{
    f("manager", manager);
}

void MultiplayerRoom::Register(ServiceRoster& services) const
{
    AddTrackers();
    services.AddComponent<IRankService>();
    services.Add<IMatchScreens>([] { return std::make_shared<MatchScreens>(); });
}

// Static, so that trackers can be added without a room or a roster at hand.
void MultiplayerRoom::AddTrackers()
{
    ServiceRoster::AddTrackers<NetworkPlayerSpawner>();
}

std::shared_ptr<IState> MultiplayerRoom::MakeMultiplayerState(const GameFlow& flow) const
{
    // The manager must be set by now, as it is dereferenced here.
    return std::make_shared<MultiplayerGameState>(*manager, flow.ReturnToHub, flow.stateMachine);
}

} // namespace Tovak
