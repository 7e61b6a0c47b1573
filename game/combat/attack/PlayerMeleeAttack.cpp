/*
 * Carries a swing from its start to the wait for the next one. AttackMelee only starts the clip;
 * the clip's event calls OnApplyAttack, which finds the targets and hands them to OnAttackHit, and
 * the clip's exit calls OnMeleeAttackExit. The three share comboCount, which picks the clip and
 * the sound and marks the last blow, and which falls back to 0 if no tap comes in time.
 */
#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/scene/World.h"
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

void PlayerAttackController::AttackMelee(Vec3 direction)
{
    if (direction == Vec3(0))
        direction = DirectionWithoutAim();
    // Stays set until the clip's exit, and so keeps ProcessAttackQueue from starting the next
    // swing over this one.
    SetIsAttacking(true);
    StopComboWait();
    LiveWeaponRecord& weapon = *inventory->ActiveWeapon();
    weapon.StartAttack(AttackType::NORMAL, 0, Vec3(0));
    animEventPlayer->Play(weapon.Weapon->WeaponData->SubType, comboCount, PlaybackSpeed());
    animator->SetTrigger(AnimConstants::ATTACK);
    LookAlong(direction);
}

void PlayerAttackController::OnMeleeAttackExit()
{
    if (inventory->OnFinishAttack())
        InteruptAttackQueue();
    // Steps run 0, 1, 2, 3 and then 0 again: after the last blow (3 + 1) % 4 is 0.
    comboCount = (comboCount + 1) % (LastBlow + 1);
    ShowCombo(comboCount);
    SetIsAttacking(false);
    // The old wait is stopped before its handle is overwritten, so that two never run side by
    // side.
    StopComboWait();
    comboInputDelayRoutine = StartRoutine(ComboInputDelay());
}

void PlayerAttackController::StopComboWait()
{
    comboInputDelayRoutine.Stop();
    comboInputDelayRoutine = {};
}

Routine PlayerAttackController::ComboInputDelay()
{
    // Counts the world's time frame by frame. A tap stops this routine from outside, so the lines
    // after the loop run only when none came.
    for (float waited = 0; waited <= comboInputDelay; waited += GetWorld().GetTime().Delta())
        co_await NextFrame();
    comboCount = 0;
    ShowCombo(0);
}

void PlayerAttackController::OnApplyAttack()
{
    Weapon& weapon = *inventory->EquipedWeaponRecord()->Weapon;
    if (attackHitAudioSource) { // still by the swing before: this one has not been decided
        attackHitAudioSource->Stop();
        attackHitAudioSource->SetClip(GetAttackHitClip(comboCount, hitTarget, weapon.WeaponData->weaponType));
        attackHitAudioSource->Play();
    }
    const int count = GetTargetsMeleeNonAlloc(attackablesBuffer, *weapon.WeaponData, enemyLayerMask, 0);
    hitTarget = count > 0;
    if (hitTarget)
        OnAttackHit(attackablesBuffer, count, weapon);
    else if (onAttackMissFeedbacks)
        onAttackMissFeedbacks->Play();
}

std::shared_ptr<Sound> PlayerAttackController::GetAttackHitClip(int step, bool hit,
                                                                WeaponType weaponType) const
{
    static const Clips none;
    const Clips& clips = weaponType == WeaponType::MELEE ? (hit ? meleeAttackHitClips : meleeAttackMissClips)
                         : weaponType == WeaponType::UNARMED
                             ? (hit ? unarmedAttackHitClips : unarmedAttackMissClips)
                             : none;
    const auto index = static_cast<size_t>(step);
    // A list shorter than the combo is allowed: with three clips, step 3 has no sound. Guns get
    // the empty list and so none either.
    return index < clips.size() ? clips[index] : nullptr;
}

void PlayerAttackController::OnAttackHit(const Targets& targetsBuffer, int count, Weapon& weapon)
{
    if (onAttackHitFeedback)
        onAttackHitFeedback->Play();
    // The general bonus and the weapon's own are added before use: 0.2 and 0.1 make 0.3, not 1.2
    // times 1.1.
    const float bonus =
        bonusManager->GetBonus(BonusType::DAMAGE) + bonusManager->GetWeaponBonus(weapon.WeaponData->SubType);
    const int damage = WithBonus(weapon.GetDamage(), bonus);
    const auto targets = std::span(targetsBuffer).first(static_cast<size_t>(count));
    for (const auto& target : targets)
        if (target)
            Hit(*target, damage, weapon);
    // A second pass, after all the damage is dealt, so that IsDead tells the outcome of this
    // swing. The references are tested again because a hit may have removed its target.
    for (const auto& target : targets) {
        if (!target)
            continue;
        onHitParticlesPool->RequestObj(target->HitParticlesTransform().Position()).Play();
        // comboCount is still the step of this swing, as OnMeleeAttackExit moves it on only when
        // the clip ends.
        if (heavyHit && (comboCount == LastBlow || target->IsDead()))
            heavyHit->Show(target->transform(), true);
    }
}

} // namespace Tovak
