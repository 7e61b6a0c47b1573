/*
 * Chooses the enemy for attacks without an aim and keeps the marker on him. GetAutoAimTarget holds
 * the previous target while he is valid and otherwise takes the nearest valid one within reach;
 * SetAutoaimTarget stores the choice, which DirectionWithoutAim later reads.
 */
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "game/combat/aim/TargetIndicator.h"
#include "game/combat/attack/PlayerAttackController.h"
#include "game/combat/looks/ParticleSystemHandler.h"

using namespace Engine;

namespace Tovak {

namespace {

// Squares sort distances just as the distances themselves would, without a root.
float SquaredDistance(Vec3 a, Vec3 b)
{
    return glm::dot(a - b, a - b);
}

} // namespace

void PlayerAttackController::SetAutoaimTarget(IAttackable* target)
{
    autoaimTarget = target;
    if (targetIndicator)
        targetIndicator->SetTarget(target);
}

IAttackable* PlayerAttackController::GetAutoAimTarget(IAttackable* previous)
{
    if (IsTargetValidForAutoAim(previous, currentWeaponRange))
        return previous;
    const Vec3 position = GetTransform().Position();
    const size_t count =
        Physics::OverlapSphere(position, currentWeaponRange, collidersBuffer, autoaimTargetsMask);
    IAttackable* nearest = nullptr;
    // Only the first count entries belong to this search; those behind may be left from an earlier
    // one.
    for (const Collider* body : std::span(collidersBuffer).first(count)) {
        IAttackable* const target = body->Find<IAttackable>();
        if (!target || !target->CanBeTargetted() || !IsTargetValidForAutoAim(target, currentWeaponRange))
            continue;
        if (!nearest || SquaredDistance(target->transform().Position(), position) <
                            SquaredDistance(nearest->transform().Position(), position))
            nearest = target;
    }
    return nearest;
}

bool PlayerAttackController::IsTargetValidForAutoAim(const IAttackable* target, float range) const
{
    if (!target || target->IsDead() || target->Team() == attackable->Team())
        return false;
    const Vec3 position = GetTransform().Position(), there = target->transform().Position();
    // The cheap test of distance comes first and spares the ray. Both ends are raised by Up, so
    // that the ground between them does not block the view.
    return SquaredDistance(position, there) < range * range &&
           !Physics::Linecast(position + Up, there + Up, autoaimBlockingMask);
}

} // namespace Tovak
