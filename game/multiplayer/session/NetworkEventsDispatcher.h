#pragma once

#include "engine/net/Runner.h"

namespace Tovak {

// What a match's runner reports, for all who take part in the match. It stands beside its runner, so what
// was subscribed in one match is forgotten in the next.
class NetworkEventsDispatcher : public Engine::Component
{
public:
    static NetworkEventsDispatcher* Instance(); // of the match begun last; none once it is over

    Engine::Event<Engine::Runner&, Engine::NetworkInput&> OnInputEvent;
    Engine::Event<Engine::Runner&> OnConnectedToServerEvent;
    Engine::Event<Engine::Runner&, Engine::PlayerRef> OnPlayerJoinedEvent, OnPlayerLeftEvent;
    Engine::Event<Engine::Runner&> OnSceneLoadDoneEvent, OnSceneLoadStartEvent; // of the runner's own scenes
    Engine::Event<Engine::Runner&, Engine::EndReason> OnShutDownEvent;

    void OnCreated() override;
};

} // namespace Tovak
