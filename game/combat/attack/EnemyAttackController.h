#pragma once

#include "game/combat/attack/BaseAttackController.h"

#include <optional>

namespace Tovak {

// How an enemy of the campaign attacks: it strikes those before it, or shoots.
class EnemyAttackController : public BaseAttackController
{
public:
    void OnEnabled() override;
    void OnStart() override;
    void Describe(Engine::Fields& fields) override;

    using BaseAttackController::Attack;
    virtual void Attack() {}
    bool CanAttack(IAttackable* target) override;
    bool CanAttack(IAttackable* target, bool& weaponReady, bool& inRange, bool& clearPath) override;
    void OnApplyAttack() override;
    void AttackTargetInstant(IAttackable& target); // whatever the weapon's cooldown
    void SetOverrideRange(float range) { overrideWeaponRange = range; }

protected:
    void OnAttackHit(const Targets& targetsBuffer, int count, Weapon& weapon) override;
    virtual void DoDamage(IAttackable& attackable, std::optional<Engine::Vec3> direction,
                          const Weapon& weapon);

private:
    bool isRanged = false;
    Engine::LayerMask collisionLayerMask = 0; // what stands in the way of an attack
    Engine::LayerMask damageLayerMask = 0;
    float overrideWeaponRange = 0; // of a strike; 0: the weapon's
};

} // namespace Tovak
