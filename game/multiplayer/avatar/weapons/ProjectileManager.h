#pragma once

#include "engine/net/NetworkedArray.h"
#include "engine/net/Past.h"
#include "engine/net/Pose.h"
#include "engine/net/RolledBack.h"
#include "game/combat/projectiles/IBulletController.h"
#include "game/combat/projectiles/IBulletsProvider.h"
#include "game/core/IActivatable.h"
#include "game/multiplayer/avatar/body/TickOrders.h"

namespace Tovak {

// The shots of one weapon slot.
class ProjectileManager : public Engine::NetworkBehaviour, public IBulletsProvider, public IActivatable
{
public:
    struct ProjectileData
    {
        uint32_t state = 0; // 1 flies, 2 over, 4 has hit
        int32_t FireTick = 0;
        Engine::Millimetres FirePosition, FireVelocity;
    };
    struct WeaponFireArgs
    {
        int32_t fireTick = 0, ticksBetweenFire = 0;
        uint32_t fireCount = 0;
        std::array<Engine::Vec3, 10> directions{};
    };
    Engine::NetworkedArray<ProjectileData, 30> projectiles{this, "_projectiles"};
    Engine::Networked<int32_t> projectileCount{this, "_projectileCount"};
    Engine::Networked<uint8_t> bulletsFiredCount{this, "bulletsFiredCount"};
    Engine::Networked<WeaponFireArgs> fireWeaponArgs{this, "fireWeaponArgs"};
    Engine::RolledBack<float> rangeBonus{this};

    int Index() const override { return index; }
    bool IsInited() const { return bulletPrefab != nullptr; } // a weapon uses it
    void Init(std::shared_ptr<Engine::Template> bulletPrefab, const WeaponData& weaponData,
              Engine::SceneObject& owner, WeaponController::OnHit OnBulletHit,
              BarrelPosition barrel) override;
    void Init(std::shared_ptr<Engine::Template> bulletPrefab, WeaponSubType subType, float range,
              Engine::SceneObject& owner, WeaponController::OnHit OnBulletHit,
              BarrelPosition barrel) override;
    void FireBullet(Engine::Vec3 direction, float bonus, WeaponController::OnHit OnBulletHit, int number,
                    Effects PlayEffects) override;
    void FireBullets(const std::vector<Engine::Vec3>& directions, float bonus,
                     WeaponController::OnHit OnBulletHit, int count, float delay,
                     Effects PlayEffects) override;
    void Clear() override {}
    void Activate(bool active) override;

    int TickOrder() const override { return TickOrders::Projectiles; }
    void OnTick() override;
    void OnRender() override;
    void Describe(Engine::Fields& fields) override;
    int CountFlying() const;

private:
    void Fire(Engine::Vec3 direction);
    void Fly(size_t number, ProjectileData shot);
    Engine::Vec3 PlaceAt(const ProjectileData& shot, float tick) const;

    int index = 0;
    std::shared_ptr<Engine::Template> bulletPrefab;
    BulletFlight flight;
    BarrelPosition GetWeaponBarrelPosition;
    WeaponController::OnHit OnHitTarget;
    Effects PlayFireEffects;
    float range = 0, extendedRange = 1, extendedDamage = 1;
    Engine::LayerMask mask = 0;
    bool isActive = false;
    int32_t visibleCount = 0;
    std::array<Engine::Ref<Engine::SceneObject>, 30> visible;
};

} // namespace Tovak
