#pragma once

#include "engine/net/SimulationBehaviour.h"
#include "engine/scene/Event.h"

namespace Tovak {

// Beats once a tick, on the server alone.
class GlobalRealtimeEventPublisher : public Engine::SimulationBehaviour
{
public:
    static GlobalRealtimeEventPublisher* Instance(); // none on other peers

    Engine::Event<> OnFUN;

    void OnCreated() override;
    void OnTick() override { OnFUN(); }
};

} // namespace Tovak
