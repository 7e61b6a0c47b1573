/*
 * Runs the roll as a routine over many frames and hurts the enemies it touches. Dash spends a
 * charge, moves the hero along one heading and starts the cooldown; the mover's contacts reach
 * OnDashContact meanwhile. The two share isDashing, which lets contacts count,
 * alreadyHitAttackables, and interuptDash, by which a contact ends the roll early.
 */
#include "engine/animation/Animator.h"
#include "engine/physics/CharacterMover.h"
#include "engine/scene/World.h"
#include "game/combat/attack/PlayerAttackController.h"
#include "game/combat/clips/AnimConstants.h"
#include "game/combat/looks/ParticleSystemHandler.h"
#include "game/core/ServiceProvider.h"
#include "game/core/stats/IStatsService.h"
#include "game/core/time/ITimersManager.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/owned/Weapon.h"
#include "game/items/weapons/LiveWeaponRecord.h"

#include <numbers>

using namespace Engine;

namespace Tovak {

Routine PlayerAttackController::Dash(Vec3 direction)
{
    Service<IStatsService>().Report(StatKey::ROLL_MOVEMENT, 1);
    alreadyHitAttackables.clear();
    interuptDash = false;
    SetRunLayers(0, 0);
    isDashing = true;
    nextIsDash = false;
    --dashRemainingCharges;
    // An exit trigger still set from an earlier roll could end this one at its start.
    animator->ResetTrigger(AnimConstants::EXIT_DASH);
    animator->SetTrigger(AnimConstants::DASH);
    co_await NextFrame();

    const Vec3 way = directionTranslator.GetDirection(direction.x, direction.z);
    LookAlong(way);
    const Vec3 heading = Normalized(way);
    co_await Seconds(moveDashAnimStartOffset);
    // With the defaults 0.6 - 0.05 - 0.1 leaves 0.45 seconds of movement.
    const float length = dashAnimLenght - moveDashAnimStartOffset - moveDashAnimEndOffset;
    for (float t = 0; t < length;) {
        const float seconds = GetWorld().GetTime().Delta();
        // Half a sine wave over the whole clip: by the defaults the speed is 6 at the start, 14 at
        // 0.3 seconds and about 11.7 when the movement ends at 0.45.
        const float swell = std::sin(t / dashAnimLenght * std::numbers::pi_v<float>);
        const float speed = moveDashStartSpeed + (moveDashMaxSpeed - moveDashStartSpeed) * swell;
        characterController->Move(heading * (speed * seconds) + Vec3(0, -0.5f, 0)); // down by the frame
        t = std::clamp(t + seconds, 0.0f, dashAnimLenght);
        // Looked at after the move, so a contact made by that very move can already stop the roll.
        if (interuptDash) {
            animator->SetTrigger(AnimConstants::EXIT_DASH);
            break;
        }
        co_await NextFrame();
    }
    co_await NextFrame();
    isDashing = interuptDash = false;
    // The cooldown begins only with the last charge: of two, the first roll starts no timer.
    if (dashRemainingCharges < 1)
        timerManager->RegisterTimer(dashTimerHandle, moveDashCooldown,
                                    [this] { dashRemainingCharges = dashChargesPerCooldown; });
}

void PlayerAttackController::OnDashContact(const Contact& contact)
{
    if (!isDashing || !(enemyLayerMask & MaskOf(contact.other.GetLayer())))
        return;
    const Ref<IAttackable> target = contact.other.Find<IAttackable>();
    if (!target || target->IsDead() ||
        std::find(alreadyHitAttackables.begin(), alreadyHitAttackables.end(), target) !=
            alreadyHitAttackables.end())
        return;
    // Noted before the damage: the contact may repeat in the frames to come, and each enemy is to
    // be hurt once a roll.
    alreadyHitAttackables.push_back(target);
    // A boss is hurt like the others but also stops the roll, where other enemies let it go on.
    if (contact.other.GetLayer() == Layer::Boss)
        interuptDash = true;
    target->TakeDamage(moveDashDamage, target->transform().Position() - GetTransform().Position(),
                       inventory->EquipedWeaponRecord()->Weapon->WeaponData->SubType, attackable->Team());
}

} // namespace Tovak
