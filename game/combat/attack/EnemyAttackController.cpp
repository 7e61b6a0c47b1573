#include "game/combat/attack/EnemyAttackController.h"

#include "engine/animation/Animator.h"
#include "engine/animation/ClipCall.h"
#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/math/Flat.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/WhileAlive.h"
#include "game/combat/ICombatService.h"
#include "game/combat/WeaponController.h"
#include "game/combat/clips/AnimConstants.h"
#include "game/core/AnimEventPublisher.h"
#include "game/core/ServiceProvider.h"
#include "game/items/bonuses/IBonusManager.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/owned/Weapon.h"
#include "game/items/weapons/LiveWeaponRecord.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<EnemyAttackController> registration("EnemyAttackController");
const ClipCall<EnemyAttackController> onApplyAttack(AnimConstants::ANIM_NAME_ON_APPLY_ATTACK,
                                                    &EnemyAttackController::OnApplyAttack);

constexpr float AimHeight = 2; // in the world: bodies of those who can be attacked reach above it

} // namespace

void EnemyAttackController::Describe(Fields& f)
{
    BaseAttackController::Describe(f);
    f("isRanged", isRanged)("overrideWeaponRange", overrideWeaponRange);
}

void EnemyAttackController::OnEnabled()
{
    for (AnimEventPublisher* publisher : animator->Behaviours<AnimEventPublisher>())
        if (publisher->Name() == AnimConstants::ATTACK) {
            publisher->OnBeforeExit.Clear();
            publisher->OnBeforeExit.Add(this, &EnemyAttackController::OnAttackAnimationExit);
        }
}

void EnemyAttackController::OnStart()
{
    onAttackHitCached = [this] {
        OnAttackHit(attackablesBuffer, 1, *inventory->EquipedWeaponRecord()->Weapon);
    };
    const auto& combat = Service<ICombatService>();
    collisionLayerMask = combat.GetBulletCollisionsMask(true);
    damageLayerMask = combat.GetEnemyDamageLayerMask();
}

bool EnemyAttackController::CanAttack(IAttackable* target)
{
    bool weaponReady = false, inRange = false, clearPath = false;
    return !IsAttacking() && CanAttack(target, weaponReady, inRange, clearPath);
}

bool EnemyAttackController::CanAttack(IAttackable* target, bool& weaponReady, bool& inRange, bool& clearPath)
{
    const LiveWeaponRecord& weapon = *inventory->ActiveWeapon();
    const float range = weapon.Weapon->WeaponData->range;
    const Vec3 position = GetTransform().Position();
    const Vec3 way = target->transform().Position() - position;
    weaponReady = weapon.CanAttackNow();
    inRange = glm::dot(way, way) < range * range;
    clearPath = false;
    if (weaponReady && inRange) // nobody asks for the way before both are given, and casts are dear
        if (const RayHit hit =
                Physics::Raycast({position.x, AimHeight, position.z}, Flat(way), range, collisionLayerMask))
            clearPath = hit.collider->Find<IAttackable>() == target;
    return weaponReady && inRange && clearPath;
}

void EnemyAttackController::AttackTargetInstant(IAttackable& target)
{
    attackablesBuffer[0] = target;
    BaseAttackController::OnApplyAttack();
}

void EnemyAttackController::OnApplyAttack()
{
    Vec3 direction(0);
    if (cachedTarget)
        direction = cachedTarget->transform().Position() - GetTransform().Position();
    LiveWeaponRecord& record = *inventory->ActiveWeapon();
    const std::shared_ptr<Weapon> weapon = record.Weapon;
    record.StartAttack(AttackType::NORMAL, 0, Normalized(Vec3(direction.x, 0, direction.z)));
    lookAtRoutine.Stop();
    lookAtRoutine = {};
    if (isRanged) {
        const auto hit = [this, weapon](IAttackable& target, std::optional<Vec3> way, float) {
            DoDamage(target, way, *weapon);
        };
        // A bullet may outlive who shot it.
        record.WeaponController()->OnAttackHit(WhileAlive(*this, hit), false, nullptr);
        return;
    }
    if (onAttackHitFeedback)
        onAttackHitFeedback->Play();
    const int count =
        GetTargetsMeleeNonAlloc(attackablesBuffer, *weapon->WeaponData, damageLayerMask, overrideWeaponRange);
    if (count > 0)
        OnAttackHit(attackablesBuffer, count, *weapon);
}

void EnemyAttackController::OnAttackHit(const Targets& targetsBuffer, int count, Weapon& weapon)
{
    const int damage = WithBonus(weapon.GetDamage(), bonusManager->GetBonus(BonusType::DAMAGE));
    for (const auto& target : std::span(targetsBuffer).first(static_cast<size_t>(count)))
        if (target)
            Hit(*target, damage, weapon);
}

void EnemyAttackController::DoDamage(IAttackable& target, std::optional<Vec3> direction, const Weapon& weapon)
{
    const Collider* const body = target.transform().Find<Collider>();
    if (!body || !(damageLayerMask & MaskOf(body->GetLayer())))
        return;
    target.TakeDamage(WithBonus(weapon.GetDamage(), bonusManager->GetBonus(BonusType::DAMAGE)),
                      direction.value_or(Vec3(0)), weapon.WeaponData->SubType, attackable->Team());
}

} // namespace Tovak
