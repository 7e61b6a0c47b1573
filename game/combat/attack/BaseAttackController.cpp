#include "game/combat/attack/BaseAttackController.h"

#include "engine/animation/Animator.h"
#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/math/Flat.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "game/combat/WeaponController.h"
#include "game/combat/clips/AnimConstants.h"
#include "game/items/bonuses/IBonusManager.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/owned/Weapon.h"
#include "game/items/weapons/LiveWeaponRecord.h"

using namespace Engine;

namespace Tovak {

BaseAttackController::BaseAttackController() = default;
BaseAttackController::~BaseAttackController() = default;

void BaseAttackController::Describe(Fields& f)
{
    f("onAttackHitFeedback", onAttackHitFeedback);
}

void BaseAttackController::OnCreated()
{
    collidersBuffer.resize(static_cast<size_t>(buffersSize));
    attackablesBuffer.resize(static_cast<size_t>(buffersSize));
    animator = FindInChildren<Animator>();
    inventory = FindInParents<Inventory>();
    if (inventory)
        inventory->OnWeaponEquiped.Add(this, &BaseAttackController::OnWeaponEquiped);
    attackable = Find<IAttackable>();
    bonusManager = FindInParents<IBonusManager>();
}

void BaseAttackController::OnWeaponEquiped(Weapon& weapon)
{
    SetupAnimator(*weapon.WeaponData);
}

void BaseAttackController::Attack(IAttackable* target, std::function<void()> OnAttackCompleted, AttackType)
{
    OnAttackCompletedTemp = std::move(OnAttackCompleted);
    activeRoutine = StartRoutine(Attack(Ref<IAttackable>(target), AttackType::NORMAL));
}

Routine BaseAttackController::Attack(Ref<IAttackable> target, AttackType)
{
    if (!target)
        co_return;
    cachedTarget = target;
    isAttacking = true;
    lookAtRoutine = StartRoutine(LookAtRoutine(target->transform()));
    attackablesBuffer[0] = target;
    animator->SetTrigger(AnimConstants::ATTACK);
    co_await NextFrame();
}

Routine BaseAttackController::LookAtRoutine(Ref<SceneObject> target)
{
    for (;;) {
        co_await NextFrame();
        if (!target)
            co_return;
        GetTransform().LookAt(target->Position());
    }
}

void BaseAttackController::OnApplyAttack()
{
    lookAtRoutine.Stop();
    lookAtRoutine = {};
    if (onAttackHitCached)
        onAttackHitCached();
}

void BaseAttackController::OnAttackAnimationExit()
{
    FinishWeaponAttack();
    isAttacking = false;
    if (const auto completed = OnAttackCompletedTemp) // which may begin the next attack
        completed();
}

void BaseAttackController::StopAttackRoutine()
{
    for (RoutineHandle* routine : {&activeRoutine, &lookAtRoutine, &currentAttack}) {
        routine->Stop();
        *routine = {};
    }
    isAttacking = false;
    FinishWeaponAttack();
}

void BaseAttackController::FinishWeaponAttack()
{
    const LiveWeaponRecord* const weapon = inventory ? inventory->EquipedWeaponRecord() : nullptr;
    if (WeaponController* const controller = weapon ? weapon->WeaponController() : nullptr)
        controller->OnAttackFinished();
}

void BaseAttackController::_Reset()
{
    isAttacking = false;
    StopAttackRoutine();
}

bool BaseAttackController::CanAttack(IAttackable*, bool& weaponReady, bool& inRange, bool& clearPath)
{
    return weaponReady = inRange = clearPath = false;
}

int BaseAttackController::GetTargetsMeleeNonAlloc(Targets& buffer, const WeaponData& weaponData,
                                                  LayerMask layerMask, float overrideRange)
{
    const float range =
        overrideRange > 0 ? overrideRange : inventory->EquipedWeaponRecord()->Weapon->WeaponData->range;
    const Vec3 position = GetTransform().Position(), forward = GetTransform().Forward();
    const size_t near = Physics::OverlapSphere(position, range, collidersBuffer, layerMask);
    int count = 0;
    for (size_t i = 0; i < near; ++i) {
        const SceneObject& object = collidersBuffer[i]->Object();
        const Vec3 way = object.Position() - position;
        if (AngleBetween(forward, Flat(way)) > weaponData.spreadAngle / 2)
            continue;
        IAttackable* const target = object.Find<IAttackable>();
        if (target && !target->IsDead())
            buffer[static_cast<size_t>(count++)] = target;
    }
    return count;
}

void BaseAttackController::OnAttackHit(const Targets& targetsBuffer, int count, Weapon& weapon)
{
    for (const auto& target : std::span(targetsBuffer).first(static_cast<size_t>(count)))
        if (target)
            Hit(*target, weapon.GetDamage(), weapon);
}

void BaseAttackController::Hit(IAttackable& target, int damage, const Weapon& weapon)
{
    const WeaponData& data = *weapon.WeaponData;
    const Ref<IAttackable> standing = target; // the hit may be its end
    target.TakeDamage(damage, target.transform().Position() - GetTransform().Position(), data.SubType,
                      attackable->Team());
    if (standing && !data.effects.empty())
        standing->TakeEffects(data.effects);
}

int BaseAttackController::WithBonus(int damage, float bonus)
{
    const float added = bonus * static_cast<float>(damage); // rounded to single precision first
    return damage + static_cast<int>(std::ceil(added));
}

} // namespace Tovak
