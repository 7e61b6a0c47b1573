#include "game/multiplayer/avatar/weapons/NetworkAttackController.h"

#include "engine/animation/Animator.h"
#include "engine/net/Runner.h"
#include "engine/scene/World.h"
#include "game/combat/WeaponController.h"
#include "game/combat/clips/AnimConstants.h"
#include "game/combat/clips/IAnimEventPlayer.h"
#include "game/items/bonuses/IBonusManager.h"
#include "game/items/data/WeaponData.h"
#include "game/items/owned/Weapon.h"
#include "game/items/weapons/LiveWeaponRecord.h"
#include "game/multiplayer/avatar/body/NetworkAnimatorSyncer.h"
#include "game/multiplayer/avatar/body/NetworkMovementController.h"
#include "game/multiplayer/avatar/weapons/NetworkPlayerInventory.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<NetworkAttackController> registration("NetworkAttackController");
} // namespace

void NetworkAttackController::OnSpawned()
{
    inventory = Find<NetworkPlayerInventory>();
    movement = Find<NetworkMovementController>();
    auto& clips = *Find<IAnimEventPlayer>();
    using namespace AnimConstants;
    for (const char* clip : {PISTOL_01, RIFLE_01, SHOTGUN_01, ROCKET_01}) {
        clips.SubscribeToEvents(clip, ANIM_NAME_ON_SHOOT, [this] { OnShoot(); });
        clips.SubscribeToEvents(clip, ANIM_NAME_ON_EXIT_LOOKAT, [this] { IsAttackingRanged = false; });
    }
}

uint16_t NetworkAttackController::FindTarget()
{
    const float range = std::clamp(inventory->GetCurrentWeaponRange(), 4.0f, 15.0f);
    const Vec3 position = GetTransform().Position();
    const PlayerRef owner = GetNetworkObject().InputAuthority();
    if (!Past::OverlapSphere(GetRunner(), owner, position, range, hits, MaskOf(Layer::Agent)))
        return 0;
    const uint8_t team = Find<IAttackable>()->Team();
    const PastHit* best = nullptr;
    for (const PastHit& hit : hits) {
        const IAttackable* target = hit.root ? hit.root->Find<IAttackable>() : nullptr;
        if (!target || target->IsDead() || target->Team() == team)
            continue;
        const Vec3 way = hit.root->GetTransform().Position() - position;
        if (Past::Raycast(GetRunner(), owner, position + Up, Normalized(way), Length(way),
                          MaskOf(Layer::Default)))
            continue;
        if (!best || hit.distance < best->distance)
            best = &hit;
    }
    return best ? static_cast<uint16_t>(best->root->InputAuthority().value) : uint16_t(0);
}

void NetworkAttackController::OnTick()
{
    if (isActive && GetNetworkObject().IsSimulated() && inventory->ActiveWeapon())
        autoAimTarget = FindTarget();
}

Vec3 NetworkAttackController::WithoutAim() const
{
    for (const PastHit& hit : hits) // of this tick's search
        if (hit.root && hit.root->InputAuthority().value == autoAimTarget) {
            const Vec3 way = hit.root->GetTransform().Position() - GetTransform().Position();
            return Normalized(Vec3(way.x, 0, way.z));
        }
    return GetTransform().Forward();
}

void NetworkAttackController::OnDashInputHandler(float x, float y)
{
    if (!IsBusy())
        movement->DoDash(Normalized(movement->ToWorld({x, y})));
}

void NetworkAttackController::OnAttackInputHandler(float horizontal, float vertical)
{
    LiveWeaponRecord* const weapon = inventory->ActiveWeapon();
    if (!weapon || weapon->Weapon->WeaponData->weaponType != WeaponType::RANGED || IsBusy() ||
        !weapon->CanAttackNow())
        return;
    Vec3 direction = Normalized(movement->ToWorld({horizontal, vertical}));
    if (direction == Vec3(0))
        direction = WithoutAim();
    IsAttackingRanged = true;
    movement->SetLookDirection(direction);
    weapon->StartAttack(AttackType::NORMAL, Find<IBonusManager>()->GetBonus(BonusType::WEAPON_RANGE),
                        direction);
    Find<NetworkAnimatorSyncer>()->SetTrigger(AnimConstants::ATTACK);
    Find<IAnimEventPlayer>()->Play(weapon->Weapon->WeaponData->SubType, 0, 1);
}

void NetworkAttackController::OnShoot()
{
    LiveWeaponRecord* const record = inventory->ActiveWeapon();
    if (!isActive || !record || !record->WeaponController())
        return;
    Shots += GetRunner().IsForward();
    // Of this attack: a tick that runs again would find those of the next one.
    WeaponController& controller = *record->WeaponController();
    controller.UpdateWeaponRange(Find<IBonusManager>()->GetBonus(BonusType::WEAPON_RANGE));
    controller.CacheDirections(GetTransform().Forward(), false);
    controller.OnAttackHit(
        [this, weapon = record->Weapon](IAttackable& target, std::optional<Vec3> direction,
                                        float multiplier) {
            DoDamage(target, direction.value_or(Vec3(0)), *weapon, multiplier);
        },
        false, nullptr);
}

void NetworkAttackController::DoDamage(IAttackable& target, Vec3 direction, const Weapon& weapon,
                                       float multiplier)
{
    const auto& bonuses = *Find<IBonusManager>();
    const WeaponSubType type = weapon.WeaponData->SubType;
    const float drawn = std::nearbyint(static_cast<float>(weapon.GetDamage()) * multiplier);
    const float whole = (1 + bonuses.GetBonus(BonusType::DAMAGE) + bonuses.GetWeaponBonus(type)) * drawn;
    target.TakeDamage(static_cast<int>(std::ceil(whole)), direction, type, Find<IAttackable>()->Team(),
                      GetNetworkObject().InputAuthority().Id());
}

bool NetworkAttackController::IsBusy() const
{
    return IsAttackingRanged || movement->IsDash;
}

MovementBlockState NetworkAttackController::GetMovementBlockState() const
{
    return movement->IsDash    ? MovementBlockState::BLOCK_ALL
           : IsAttackingRanged ? MovementBlockState::BLOCK_LOOK_AT
                               : MovementBlockState::ALLOW;
}

} // namespace Tovak
