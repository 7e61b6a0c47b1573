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
    int Shots = 0;

    void OnSpawned() override;
    int TickOrder() const override { return TickOrders::Attacks; }
    void OnTick() override;
    void Activate(bool active) override { isActive = active; }
    void OnAttackInputHandler(float horizontal, float vertical);
    void OnDashInputHandler(float x, float y);
    void ProcessMeleeQueue() {}
    void InteruptAttackQueue() {}
    void OnMoveStateChangedHandler(float) {}
    void Stop() { IsAttackingRanged = false; }
    bool IsBusy() const;
    MovementBlockState GetMovementBlockState() const;

private:
    void OnShoot();
    void DoDamage(IAttackable& target, Engine::Vec3 direction, const Weapon& weapon, float multiplier);
    uint16_t FindTarget();
    Engine::Vec3 WithoutAim() const;
    bool isActive = false;
    std::vector<Engine::PastHit> hits;
    Engine::Ref<NetworkPlayerInventory> inventory;
    Engine::Ref<NetworkMovementController> movement;
};

} // namespace Tovak
