#pragma once

#include "engine/net/NetworkedArray.h"
#include "engine/net/Past.h"
#include "engine/net/RolledBack.h"
#include "game/combat/IAttackable.h"
#include "game/combat/attack/MovementBlockState.h"
#include "game/core/IActivatable.h"
#include "game/multiplayer/avatar/body/TickOrders.h"

namespace Tovak {

class NetworkMovementController;
class NetworkPlayerInventory;
class Weapon;

// Guns only, so far.
class NetworkAttackController : public Engine::NetworkBehaviour, public IActivatable
{
public:
    Engine::Networked<bool> IsAttackingRanged{this, "IsAttackingRanged"};
    // The player. It could be a property.
    Engine::RolledBack<uint16_t> autoAimTarget{this};
    Engine::NetworkedArray<int32_t, 5> triggers{this, "triggers"}; // played in OnRender
    Engine::Networked<uint16_t> triggersCount{this, "triggersCount"};
    int Shots = 0;

    void OnSpawned() override;
    int TickOrder() const override { return TickOrders::Attacks; }
    void OnTick() override;
    void OnRender() override;
    void Activate(bool active) override { isActive = active; }
    void OnAttackInput(Engine::Vec2 stick);
    void Stop() { IsAttackingRanged = false; }
    bool IsBusy() const { return IsAttackingRanged; }
    MovementBlockState GetMovementBlockState() const
    {
        return IsAttackingRanged ? MovementBlockState::BLOCK_LOOK_AT : MovementBlockState::ALLOW;
    }

private:
    void OnShoot();
    void DoDamage(IAttackable& target, Engine::Vec3 direction, const Weapon& weapon, float multiplier);
    uint16_t FindTarget();
    Engine::Vec3 WithoutAim() const;
    bool isActive = false;
    uint16_t shownTriggers = 0;
    std::vector<Engine::PastHit> hits;
    Engine::Ref<NetworkPlayerInventory> inventory;
    Engine::Ref<NetworkMovementController> movement;
};

} // namespace Tovak
