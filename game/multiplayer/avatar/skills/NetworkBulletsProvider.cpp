/*
 * Turns each throw into a spawned network object that flies by itself. Init keeps what all throws
 * share: template, range, thrower, his runner and PlayerRef, and the source of the start position.
 * FireBullet then spawns one object, finds its enabled controller and calls Setup before Fire,
 * because Fire reckons with the range that Setup has stored. Until Init has run, or without a
 * template, it throws nothing.
 */
#include "game/multiplayer/avatar/skills/NetworkBulletsProvider.h"

#include "engine/log/Log.h"
#include "engine/net/Runner.h"
#include "game/combat/ICombatService.h"
#include "game/combat/projectiles/IBulletController.h"
#include "game/core/ServiceProvider.h"
#include "game/items/data/WeaponData.h"

#include <stdexcept>

using namespace Engine;

namespace Tovak {

namespace {

// The match's own: the campaign's, from which it has its looks, is switched off.
IBulletController* ControllerOf(const SceneObject& shot)
{
    for (const auto& part : shot.Components())
        if (part->IsEnabled())
            if (auto* controller = dynamic_cast<IBulletController*>(part.get()))
                return controller;
    return nullptr;
}

} // namespace

void NetworkBulletsProvider::Init(std::shared_ptr<Template> bulletPrefab, const WeaponData& data,
                                  SceneObject& thrower, WeaponController::OnHit hit, BarrelPosition barrel)
{
    Init(std::move(bulletPrefab), data.SubType, data.range, thrower, std::move(hit), std::move(barrel));
}

void NetworkBulletsProvider::Init(std::shared_ptr<Template> bulletPrefab, WeaponSubType type,
                                  float weaponRange, SceneObject& thrower, WeaponController::OnHit,
                                  BarrelPosition barrel)
{
    prefab = std::move(bulletPrefab);
    subType = type;
    range = weaponRange;
    owner = thrower;
    GetWeaponBarrelPosition = std::move(barrel);
    // The thrower must carry a NetworkObject, which tells the match and the player that he belongs
    // to.
    const auto& avatar = *thrower.Find<NetworkObject>();
    runner = avatar.GetRunner();
    owningPlayerRef = avatar.InputAuthority();
    collideLayerMask = Service<ICombatService>().GetMultiplayerBulletCollisionMask();
    if (!prefab)
        Log::Error(Object().Path() + " has nothing to throw in a match");
}

void NetworkBulletsProvider::FireBullet(Vec3 direction, float, WeaponController::OnHit hit, int index,
                                        Effects PlayEffects)
{
    if (!prefab || !runner || !owner)
        return;
    // Throws of one player in the same tick differ only by index, so four at once need four
    // indices, such as 0 to 3.
    const SpawnKey key(runner->Tick(), owningPlayerRef, index);
    const NetworkObject* shot = runner->Spawn(*prefab, GetWeaponBarrelPosition(), NoRotation, {}, key);
    IBulletController* controller = shot ? ControllerOf(shot->Object()) : nullptr;
    if (!controller)
        return;
    controller->Setup(subType, range, *owner, collideLayerMask);
    if (PlayEffects)
        PlayEffects(index, direction);
    // The added range is passed as 0 whatever the caller asked for, and the hit callback is the
    // one of this call, not of Init.
    controller->Fire(direction, GetWeaponBarrelPosition(), 0, std::move(hit));
}

void NetworkBulletsProvider::FireBullets(const std::vector<Vec3>&, float, WeaponController::OnHit, int, float,
                                         Effects)
{
    throw std::logic_error("things of a match are thrown one by one");
}

} // namespace Tovak
