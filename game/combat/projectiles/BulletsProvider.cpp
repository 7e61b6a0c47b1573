#include "game/combat/projectiles/BulletsProvider.h"

#include "engine/content/Template.h"
#include "engine/scene/World.h"
#include "game/combat/ICombatService.h"
#include "game/combat/projectiles/IBulletController.h"
#include "game/combat/projectiles/IEnemyShooter.h"
#include "game/core/ServiceProvider.h"
#include "game/items/data/WeaponData.h"

#include <stdexcept>

namespace Tovak {

void BulletsProvider::OnUpdate()
{
    while (currentFireBulletsCount < fireBulletsCount &&
           timer >= currentFireArgs.delayBetwenBullets * static_cast<float>(currentFireBulletsCount)) {
        const int index = currentFireBulletsCount++; // first: a hit may start another burst
        FireBullet(currentFireArgs.directions[static_cast<size_t>(index)], currentFireArgs.bonusRange,
                   currentFireArgs.OnBulletHit, index, currentFireArgs.PlayEffects);
    }
    timer += GetWorld().GetTime().Delta();
}

void BulletsProvider::OnDisabled()
{
    fireBulletsCount = currentFireBulletsCount = 0;
}

void BulletsProvider::OnDestroyed()
{
    Clear();
}

void BulletsProvider::Init(std::shared_ptr<Engine::Template> prefab, const WeaponData& weaponData,
                           Engine::SceneObject& shooter, WeaponController::OnHit OnBulletHit,
                           BarrelPosition barrelPosition)
{
    Init(std::move(prefab), weaponData.SubType, weaponData.range, shooter, std::move(OnBulletHit),
         std::move(barrelPosition));
}

void BulletsProvider::Init(std::shared_ptr<Engine::Template> prefab, WeaponSubType weaponSubType,
                           float weaponRange, Engine::SceneObject& shooter, WeaponController::OnHit,
                           BarrelPosition barrelPosition)
{
    Clear();
    bulletPrefab = std::move(prefab);
    owner = shooter;
    GetWeaponBarrelPosition = std::move(barrelPosition);
    subType = weaponSubType;
    range = weaponRange;
    collideLayerMask =
        Service<ICombatService>().GetBulletCollisionsMask(shooter.Find<IEnemyShooter>() != nullptr);
    bulletsPool = std::make_unique<Pool<IBulletController>>(
        [this]() -> IBulletController& { return MakeBullet(); },
        [this](IBulletController& bullet) {
            bullet.Transform().SetParent(&Object());
            bullet.Transform().SetActive(false);
        },
        [](IBulletController& bullet) { bullet.Transform().Destroy(); });
}

IBulletController& BulletsProvider::MakeBullet()
{
    Engine::SceneObject& made = bulletPrefab->Instantiate(&Object());
    auto* bullet = made.Find<IBulletController>();
    if (!bullet) {
        made.Destroy();
        throw std::logic_error(bulletPrefab->Name() + " has no component that flies as a bullet");
    }
    bullet->Setup(subType, range, *owner, collideLayerMask);
    return *bullet;
}

void BulletsProvider::FireBullet(Engine::Vec3 direction, float weaponRangeAddedPerc,
                                 WeaponController::OnHit OnBulletHit, int index, Effects PlayEffects)
{
    if (PlayEffects)
        PlayEffects(index, direction);
    IBulletController& bullet = bulletsPool->RequestObj(GetWeaponBarrelPosition());
    bullet.Fire(direction, GetWeaponBarrelPosition(), weaponRangeAddedPerc, std::move(OnBulletHit));
}

void BulletsProvider::FireBullets(const std::vector<Engine::Vec3>& directions, float weaponRangeAddedPerc,
                                  WeaponController::OnHit OnBulletHit, int count, float delayBetwenBullets,
                                  Effects PlayEffects)
{
    currentFireArgs = {directions, weaponRangeAddedPerc, std::move(OnBulletHit), delayBetwenBullets,
                       std::move(PlayEffects)};
    fireBulletsCount = count;
    currentFireBulletsCount = 0;
    timer = 0;
}

void BulletsProvider::Clear()
{
    if (bulletsPool)
        bulletsPool->Clear();
}

} // namespace Tovak
