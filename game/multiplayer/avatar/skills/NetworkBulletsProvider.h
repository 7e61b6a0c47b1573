/*
 * Keeps the set-up of one thrower between throws. Either Init fills the fields, the one with
 * WeaponData by passing its type and range on to the other, and FireBullet reads them at each
 * throw. A second Init simply replaces them.
 */
#pragma once

#include "engine/net/PlayerRef.h"
#include "engine/physics/Layer.h"
#include "game/combat/projectiles/IBulletsProvider.h"

namespace Engine {
class Runner;
}

namespace Tovak {

// Throws things that a match shares as objects of their own. Whoever throws one sees it fly at once.
class NetworkBulletsProvider : public Engine::Component, public IBulletsProvider
{
public:
    int Index() const override { return 0; }
    void Init(std::shared_ptr<Engine::Template> bulletPrefab, const WeaponData& weaponData,
              Engine::SceneObject& owner, WeaponController::OnHit OnBulletHit,
              BarrelPosition GetWeaponBarrelPosition) override;
    void Init(std::shared_ptr<Engine::Template> bulletPrefab, WeaponSubType subType, float range,
              Engine::SceneObject& owner, WeaponController::OnHit OnBulletHit,
              BarrelPosition GetWeaponBarrelPosition) override;
    void FireBullet(Engine::Vec3 direction, float weaponRangeAddedPerc, WeaponController::OnHit OnBulletHit,
                    int index, Effects PlayEffects) override;
    void FireBullets(const std::vector<Engine::Vec3>& directions, float weaponRangeAddedPerc,
                     WeaponController::OnHit OnBulletHit, int count, float delayBetwenBullets,
                     Effects PlayEffects) override; // raises: they are thrown one by one
    // Nothing to clear: it keeps no list of what it has thrown.
    void Clear() override {}

private:
    std::shared_ptr<Engine::Template> prefab;
    Engine::Ref<Engine::SceneObject> owner;
    // 0 lets a grenade draw its own range.
    float range = 0;
    WeaponSubType subType = WeaponSubType::UNARMED;
    // Asked at each throw, so the start may follow a moving thrower. What it captures has to live
    // as long as there are throws.
    BarrelPosition GetWeaponBarrelPosition;
    Engine::Ref<Engine::Runner> runner;
    Engine::PlayerRef owningPlayerRef;
    Engine::LayerMask collideLayerMask = 0;
};

} // namespace Tovak
