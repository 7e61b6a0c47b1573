#include "engine/math/Flat.h"
#include "engine/net/NetworkObject.h"
#include "game/items/inventory/Inventory.h"
#include "game/multiplayer/avatar/body/AttackablesTracker.h"
#include "game/multiplayer/avatar/body/IAutoAimTarget.h"
#include "game/multiplayer/avatar/weapons/NetworkAttackController.h"
#include "game/multiplayer/avatar/weapons/ProjectileUtility.h"

using namespace Engine;

namespace Tovak {

IAttackable* NetworkAttackController::AutoaimTarget() const
{
    const auto* known = AttackablesTracker::Instance();
    return known ? known->GetAttackableFromGUID(AutoAimTargetGUID) : nullptr;
}

Vec3 NetworkAttackController::DirectionWithoutAim() const
{
    const IAttackable* const target = AutoaimTarget();
    return Normalized(Flat(target ? WayTo(target->transform()) : GetTransform().Forward()));
}

Vec3 NetworkAttackController::WayTo(const SceneObject& other) const
{
    return Past::PlaceOf(GetRunner(), GetNetworkObject().InputAuthority(), other) - GetTransform().Position();
}

// Asked anew each time: a tick that runs again may have another weapon in hand.
float NetworkAttackController::AutoAimRange() const
{
    return std::clamp(inventory->GetCurrentWeaponRange(), autoaimRangeBounds.x, autoaimRangeBounds.y);
}

uint8_t NetworkAttackController::GetAutoAimTarget(uint8_t previous, float range)
{
    const AttackablesTracker& known = *AttackablesTracker::Instance();
    if (IsTargetValidForAutoAim(known.GetAttackableFromGUID(previous), range))
        return previous;
    const Vec3 position = GetTransform().Position();
    if (!Past::OverlapHitboxes(GetRunner(), GetNetworkObject().InputAuthority(), position, range, hitsBuffer,
                               autoaimTargetsMask))
        return 0;
    uint8_t nearest = 0;
    float best = std::numeric_limits<float>::max();
    for (const PastHit& hit : hitsBuffer) {
        auto* const target = hit.object->Find<IAutoAimTarget>();
        if (!target)
            continue;
        const float distance = glm::length(WayTo(*hit.object));
        if (distance < best && IsTargetValidForAutoAim(target->GetAttackable(), range)) {
            best = distance;
            nearest = target->GetGUID();
        }
    }
    return nearest;
}

bool NetworkAttackController::IsTargetValidForAutoAim(const IAttackable* target, float range) const
{
    if (!target || target->IsDead() || target->Team() == attackable->Team())
        return false;
    const Vec3 way = WayTo(target->transform());
    const float distance = glm::length(way);
    PastHit hit;
    return distance < range && !ProjectileUtility::ProjectileCast(
                                   GetRunner(), GetNetworkObject().InputAuthority(),
                                   GetTransform().Position() + Up, way, distance, autoaimBlockingMask, hit);
}

} // namespace Tovak
