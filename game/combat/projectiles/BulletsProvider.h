#pragma once

#include "engine/physics/Layer.h"
#include "game/combat/projectiles/IBulletsProvider.h"
#include "game/core/pools/Pool.h"

namespace Tovak {

class IBulletController;

// The campaign's provider, with a pool of its own.
class BulletsProvider : public Engine::Component, public IBulletsProvider
{
public:
    void OnUpdate() override;
    void OnDisabled() override; // ends a burst
    void OnDestroyed() override;

    int Index() const override { return -1; }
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
                     Effects PlayEffects) override;
    void Clear() override;

private:
    struct FireArgs
    {
        std::vector<Engine::Vec3> directions;
        float bonusRange = 0;
        WeaponController::OnHit OnBulletHit;
        float delayBetwenBullets = 0;
        Effects PlayEffects;
    };

    IBulletController& MakeBullet();

    std::shared_ptr<Engine::Template> bulletPrefab;
    std::unique_ptr<Pool<IBulletController>> bulletsPool;
    Engine::Ref<Engine::SceneObject> owner;
    BarrelPosition GetWeaponBarrelPosition;
    WeaponSubType subType = WeaponSubType::UNARMED;
    float range = 0;
    int fireBulletsCount = 0, currentFireBulletsCount = 0;
    float timer = 0; // since the burst's first frame
    FireArgs currentFireArgs;
    Engine::LayerMask collideLayerMask = 0;
};

} // namespace Tovak
