#pragma once

#include "engine/net/NetworkedArray.h"
#include "engine/net/RolledBack.h"
#include "game/core/IActivatable.h"

namespace Tovak {

class Inventory;

// Lets the others see and hear a player's skills: their copies of him use them again.
class NetworkSkillReactor : public Engine::NetworkBehaviour, public IActivatable
{
public:
    void OnSpawned() override;
    void OnTick() override;
    void Activate(bool active) override { isActive = active && IsProxy(); }
    void SetSkillUsed(int skillButton); // where the avatar's ticks run

private:
    Engine::Networked<uint16_t> CurrentIndex{this, "CurrentIndex"}; // how many there were
    Engine::NetworkedArray<uint8_t, 5> skillButtonsBuffer{this, "skillButtonsBuffer"};

    uint16_t processedIndex = 0;
    Engine::RolledBack<bool> isActive{this};
    Engine::Ref<Inventory> inventory;
};

} // namespace Tovak
