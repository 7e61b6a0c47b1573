#include "game/multiplayer/MultiplayerRoom.h"

#include "engine/content/Fields.h"
#include "game/core/GameFlow.h"
#include "game/core/ServiceRoster.h"
#include "game/multiplayer/search/IRankService.h"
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
    services.AddTrackers<NetworkPlayerSpawner>();
    services.AddComponent<IRankService>();
}

std::shared_ptr<IState> MultiplayerRoom::MakeMultiplayerState(const GameFlow& flow) const
{
    return std::make_shared<MultiplayerGameState>(*manager, flow.ReturnToHub, flow.stateMachine);
}

} // namespace Tovak
