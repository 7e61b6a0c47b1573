#pragma once

#include "engine/net/NetworkedArray.h"
#include "engine/net/RolledBack.h"
#include "game/core/IActivatable.h"
#include "game/core/pools/SimplePool.h"
#include "game/multiplayer/avatar/weapons/Projectile.h"

#include <optional>

namespace Tovak {

class IBonusManager;

// The shots of one weapon slot. The server and the shooter's phone reckon them tick by tick; everybody sees
// them as copies of the weapon's projectile.
class ProjectileManager : public Engine::NetworkBehaviour, public IBulletsProvider, public IActivatable
{
public:
    struct WeaponFireArgs
    {
        int32_t fireTick = 0, ticksBetweenFire = 0;
        uint32_t fireCount = 0; // 0: no burst
        std::array<Engine::PackedDirection, 10> directions{};
    };

    // In the order of their life
    void OnSpawned() override;
    int TickOrder() const override;
    void OnTick() override;
    void OnRender() override;
    void OnDespawned() override;
    void Describe(Engine::Fields& fields) override;

    int Index() const override { return index; }
    void SetLooks(std::shared_ptr<Engine::Template> bullet) override { looks = std::move(bullet); }
    void Init(std::shared_ptr<Engine::Template> bulletPrefab, const WeaponData& weaponData,
              Engine::SceneObject& owner, WeaponController::OnHit OnBulletHit,
              BarrelPosition GetWeaponBarrelPosition) override;
    void Init(std::shared_ptr<Engine::Template> bulletPrefab, WeaponSubType subType, float range,
              Engine::SceneObject& owner, WeaponController::OnHit OnBulletHit,
              BarrelPosition GetWeaponBarrelPosition) override;
    void FireBullet(Engine::Vec3 direction, float weaponRangeAddedPerc, WeaponController::OnHit OnBulletHit,
                    int index, Effects PlayEffects) override;
    // The first of them leaves in this tick.
    void FireBullets(const std::vector<Engine::Vec3>& directions, float bonusRangePerc,
                     WeaponController::OnHit OnBulletHit, int count, float delayBetwenBullets,
                     Effects PlayEffects) override;
    void Clear() override;
    void Activate(bool active) override;

    bool IsInited() const { return isInited; } // a weapon uses it
    int CountFlying() const;

private:
    static constexpr size_t Shots = 30;
    Engine::NetworkedArray<ProjectileData, Shots> _projectiles{this, "_projectiles"};
    Engine::Networked<uint32_t> _projectileCount{this, "_projectileCount"}; // ever written
    Engine::Networked<uint8_t> bulletsFiredCount{this, "bulletsFiredCount"};
    Engine::Networked<WeaponFireArgs> fireWeaponArgs{this, "fireWeaponArgs"};
    Engine::Networked<float> rangeBonusPerc{this, "rangeBonusPerc"};

    void FireProjectile(ProjectileData data);
    void FireProjectile(Engine::Vec3 direction);
    void FireBurst();
    void MoveShots();
    void SetFloatTick();
    void Discard(size_t slot);
    void Show(size_t slot, const ProjectileData& data);
    Engine::Ref<Projectile> MakeVisible();
    void DropVisible();

    int index = 0; // the weapon slot, less one
    std::shared_ptr<Engine::Template> bulletPrefab, looks;
    Engine::Ref<Projectile> bulletPrefabProjectile; // reckons
    std::array<Engine::Ref<Projectile>, Shots> _visibleProjectiles;
    uint32_t _visibleProjectileCount = 0;
    ProjectileContext _projectileContext;
    std::optional<SimplePool<Engine::Ref<Projectile>>> pool;
    Effects PlayFireEffects;
    Engine::RolledBack<bool> isActive{this};
    bool isInited = false;
};

} // namespace Tovak
