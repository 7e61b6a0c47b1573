/*
 * Passes the reports of the match's runner on as this component's own events, with that runner as
 * first argument, so that subscribers need not look for it.
 */
#include "game/multiplayer/session/NetworkEventsDispatcher.h"

#include "engine/scene/PerWorld.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<NetworkEventsDispatcher> registration("NetworkEventsDispatcher");

} // namespace

NetworkEventsDispatcher* NetworkEventsDispatcher::Instance()
{
    return instanceOf<NetworkEventsDispatcher>.Get().Get();
}

void NetworkEventsDispatcher::OnCreated()
{
    instanceOf<NetworkEventsDispatcher>.Set(this);
    // A runner must be findable from here, as the result is used unchecked. The lambdas hold it by
    // reference, so it has to live as long as they can be called.
    Runner& runner = *Find<Runner>();
    runner.InputWanted.Add(this, [this, &runner](NetworkInput& input) { OnInputEvent(runner, input); });
    runner.Connected.Add(this, [this, &runner] { OnConnectedToServerEvent(runner); });
    runner.PlayerJoined.Add(this, [this, &runner](PlayerRef who) { OnPlayerJoinedEvent(runner, who); });
    runner.PlayerLeft.Add(this, [this, &runner](PlayerRef who) { OnPlayerLeftEvent(runner, who); });
    runner.ShutDown.Add(this, [this, &runner](EndReason reason) {
        if (ServiceProvider::FindService<IMasterManagerService>()) // none when the game ends
            OnShutDownEvent(runner, reason);
    });
}

} // namespace Tovak
