/*
 * Fires the hero's gun and works out what a hit does. AttackRanged turns him and starts clip and
 * weapon; the clip's shoot event calls OnApplyRangedAttack, which gives the weapon's controller a
 * callback, and each hit reported through it ends in DoDamageRanged. OnMoveStateChangedHandler,
 * apart from this, blends the running layers with his movement.
 */
#include "engine/animation/Animator.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/scene/World.h"
#include "game/combat/WeaponController.h"
#include "game/combat/attack/PlayerAttackController.h"
#include "game/combat/clips/AnimConstants.h"
#include "game/combat/clips/IAnimEventPlayer.h"
#include "game/combat/looks/HeavyHit.h"
#include "game/combat/looks/ParticleSystemHandler.h"
#include "game/items/bonuses/IBonusManager.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/owned/Weapon.h"
#include "game/items/weapons/LiveWeaponRecord.h"

using namespace Engine;

namespace Tovak {

void PlayerAttackController::AttackRanged(Vec3 direction)
{
    if (direction == Vec3(0))
        direction = DirectionWithoutAim();
    LiveWeaponRecord& weapon = *inventory->ActiveWeapon();
    animEventPlayer->Play(weapon.Weapon->WeaponData->SubType, 0, PlaybackSpeed());
    // He faces the shot's direction before the weapon is started with it.
    LookAlong(direction);
    weapon.StartAttack(AttackType::NORMAL, bonusManager->GetBonus(BonusType::WEAPON_RANGE), direction);
    animator->SetTrigger(AnimConstants::ATTACK);
}

void PlayerAttackController::OnApplyRangedAttack()
{
    if (onAttackHitFeedback)
        onAttackHitFeedback->Play();
    const LiveWeaponRecord& record = *inventory->EquipedWeaponRecord();
    // The callback holds its own copy of the record's weapon, so a hit is reckoned with the gun
    // that fired, even if he holds another by then.
    record.WeaponController()->OnAttackHit(
        [this, weapon = record.Weapon](IAttackable& target, std::optional<Vec3> direction, float multiplier) {
            DoDamageRanged(target, direction, *weapon, multiplier);
        },
        false, nullptr);
}

void PlayerAttackController::OnRangedAttackExit()
{
    isAttackingRanged = false;
    if (inventory->OnFinishAttack())
        InteruptAttackQueue();
}

// Each product is rounded to single precision before it is made whole.
void PlayerAttackController::DoDamageRanged(IAttackable& target, std::optional<Vec3> direction,
                                            const Weapon& weapon, float dmgMultiplier)
{
    const WeaponData& data = *weapon.WeaponData;
    const float drawn = static_cast<float>(weapon.GetDamage()) * dmgMultiplier;
    const float bonus =
        bonusManager->GetWeaponBonus(data.SubType) + bonusManager->GetBonus(BonusType::DAMAGE);
    // Rounded once before the bonus: 5 drawn at a multiplier of 0.5 is 2.5 and becomes 2, while 7
    // gives 3.5 and becomes 4.
    int damage = WithBonus(static_cast<int>(std::nearbyint(drawn)), bonus); // halves go to the even one
    const bool isLucky = GetWorld().GetRandom().Unit() <= bonusManager->GetBonus(BonusType::CRITICAL_CHANCE);
    if (isLucky) {
        const float critical = (1 + bonusManager->GetBonus(BonusType::CRITICAL)) * static_cast<float>(damage);
        // A lucky hit rounds up: 7 with a critical bonus of 0.5 is 10.5 and deals 11.
        damage = static_cast<int>(std::ceil(critical));
    }
    // Taken before the blow, which may remove the target. What follows goes through this reference
    // and is skipped if it has become empty.
    const Ref<IAttackable> standing = target;
    target.TakeDamage(damage, direction.value_or(Vec3(0)), data.SubType, attackable->Team());
    if (heavyHit && standing && (isLucky || standing->IsDead()))
        heavyHit->Show(standing->transform(), false);
    if (standing && !data.effects.empty())
        standing->TakeEffects(data.effects);
}

void PlayerAttackController::OnMoveStateChangedHandler(float speedSqr)
{
    using namespace AnimConstants;
    animator->SetLayerWeight(LOCOMOTION_RANGED_BASE_LAYER_INDEX, speedSqr > 0 ? 1.0f : 0.0f);
    if (EquipedWeaponType() != WeaponType::RANGED)
        return;
    // The layer's weight serves as the memory of what is shown. SetRunLayers writes 0 or 1, so 0.5
    // parts the two, and the layers are set only when the picture has to change.
    const float shown = animator->LayerWeight(RANGED_RUN_LAYER_INDEX);
    if (speedSqr > 0 && shown < 0.5f)
        SetRunLayers(1, 1);
    else if (speedSqr < 0.001f && shown > 0.5f)
        SetRunLayers(speedSqr > 0 ? 1.0f : 0.0f, 0);
}

} // namespace Tovak
