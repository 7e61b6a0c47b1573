#pragma once

#include "game/combat/WeaponController.h"
#include "game/items/WeaponSubType.h"

#include <vector>

namespace Engine {
class Template;
}

namespace Tovak {

class WeaponData;

// Shoots one weapon's projectiles, alone or in bursts: a component on the weapon's model, or above it
// in a match.
class IBulletsProvider
{
public:
    using BarrelPosition = std::function<Engine::Vec3()>;
    // The projectile's number in its attack, and its direction.
    using Effects = std::function<void(int index, Engine::Vec3 direction)>;

    virtual ~IBulletsProvider() = default;
    virtual int Index() const = 0; // the weapon slot that it serves, less one; -1 serves its own model
    // In a match, before Init: the campaign's bullet, whose looks and speed the match's takes over.
    virtual void SetLooks(std::shared_ptr<Engine::Template> /*bullet*/) {}
    virtual void Init(std::shared_ptr<Engine::Template> bulletPrefab, const WeaponData& weaponData,
                      Engine::SceneObject& owner, WeaponController::OnHit OnBulletHit,
                      BarrelPosition GetWeaponBarrelPosition) = 0;
    virtual void Init(std::shared_ptr<Engine::Template> bulletPrefab, WeaponSubType subType, float range,
                      Engine::SceneObject& owner, WeaponController::OnHit OnBulletHit,
                      BarrelPosition GetWeaponBarrelPosition) = 0;
    virtual void FireBullet(Engine::Vec3 direction, float weaponRangeAddedPerc,
                            WeaponController::OnHit OnBulletHit, int index, Effects PlayEffects) = 0;
    // Starts in the provider's next frame. A new burst ends the one that runs.
    virtual void FireBullets(const std::vector<Engine::Vec3>& directions, float weaponRangeAddedPerc,
                             WeaponController::OnHit OnBulletHit, int count, float delayBetwenBullets,
                             Effects PlayEffects) = 0;
    virtual void Clear() = 0; // destroys all of its projectiles, flying ones too
};

} // namespace Tovak
