#pragma once

#include "engine/animation/NameHash.h"
#include "engine/net/NetworkedArray.h"

namespace Engine {
class Animator;
}

namespace Tovak {

// Shows on every peer what an avatar does once: its strikes, throws and dashes. Those who run its ticks
// write them down, everybody plays them between ticks.
class NetworkAnimatorSyncer : public Engine::NetworkBehaviour
{
public:
    struct AnimTrigger
    {
        int32_t animHash = 0;
    };
    Engine::NetworkedArray<AnimTrigger, 5> triggers{this, "triggers"};
    Engine::NetworkedArray<uint8_t, 4> comboCounts{this, "comboCounts"};
    Engine::Networked<uint16_t> triggersCount{this, "triggersCount"};
    Engine::Networked<uint16_t> comboLastCount{this, "comboLastCount"};

    void SetTrigger(Engine::NameHash hash);
    void SetComboCount(int comboCount); // the step; -1 for none

    void OnSpawned() override;
    void OnRender() override;

private:
    uint16_t triggersProccessedCount = 0, comboLastProccessedCount = 0;
    Engine::Ref<Engine::Animator> animator;
};

} // namespace Tovak
