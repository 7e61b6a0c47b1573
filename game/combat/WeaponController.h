#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Component.h"

#include <functional>
#include <memory>
#include <optional>

namespace Tovak {

class IAttackable;
class Weapon;

// Performs a weapon's attacks: a component on the weapon's model.
class WeaponController : public Engine::Component
{
public:
    // A projectile has hit: the target, the direction if it has its own, the damage's factor.
    using OnHit = std::function<void(IAttackable& target, std::optional<Engine::Vec3> direction,
                                     float damageMultiplier)>;

    // Once, by the equip slot that spawned it.
    virtual void Init(int weaponIndex, Engine::SceneObject& owner, Engine::SceneObject* barrelTransform,
                      std::shared_ptr<Weapon> weapon, std::function<float()> GetRNGNext) = 0;
    virtual void OnAttackHit(OnHit OnAttackHit, bool isHeavy, Engine::SceneObject* targetTransform) = 0;
    virtual void OnAttackFinished() = 0;
    virtual void SetWeapon(std::shared_ptr<Weapon> weapon) = 0;
    virtual void CacheDirections(Engine::Vec3, bool /*isHeavy*/) {}
    virtual void UpdateWeaponRange(float /*perc*/) {}

    std::function<float()> GetRNGNext; // 0…1, the character's own chance
};

} // namespace Tovak
