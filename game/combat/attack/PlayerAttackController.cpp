/*
 * Prepares the hero's attack component and turns the player's taps into attacks. A shot starts
 * straight from its tap, while swings and rolls wait in attackQueue until ProcessAttackQueue finds
 * him idle and takes the front entry. IsBusy joins three flags, for swing, shot and roll; events
 * of the clips or the end of the Dash routine clear them and so let the next entry start. OnStart
 * must run first, since the other methods use the components, the pool and the marker it finds or
 * makes.
 */
#include "game/combat/attack/PlayerAttackController.h"

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/Sound.h"
#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/physics/CharacterMover.h"
#include "game/combat/ICombatService.h"
#include "game/combat/aim/TargetIndicator.h"
#include "game/combat/clips/AnimConstants.h"
#include "game/combat/clips/IAnimEventPlayer.h"
#include "game/combat/looks/HeavyHit.h"
#include "game/combat/looks/ParticleSystemHandler.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/core/time/ITimersManager.h"
#include "game/items/bonuses/IBonusManager.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/owned/Weapon.h"
#include "game/items/weapons/LiveWeaponRecord.h"

#include <stdexcept>

// The attacks themselves are in PlayerMeleeAttack.cpp, PlayerRangedAttack.cpp and PlayerRoll.cpp, the
// choice of a target in PlayerAutoAim.cpp.

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<PlayerAttackController> registration("PlayerAttackController");
}

PlayerAttackController::PlayerAttackController() = default;
PlayerAttackController::~PlayerAttackController() = default;

// The quoted names are the keys of the data and need not match the fields: "hitParticles" fills
// hitParticlesTemplate. A field may be renamed freely, a key only together with the data.
void PlayerAttackController::Describe(Fields& f)
{
    BaseAttackController::Describe(f);
    f("heavyHit", heavyHit);
    f("onAttackMissFeedbacks", onAttackMissFeedbacks)("maxAttacksQueue", maxAttacksQueue);
    f("attackHitAudioSource", attackHitAudioSource)("unarmedAttackHitClips", unarmedAttackHitClips);
    f("unarmedAttackMissClips", unarmedAttackMissClips)("meleeAttackHitClips", meleeAttackHitClips);
    f("meleeAttackMissClips", meleeAttackMissClips)("hitParticles", hitParticlesTemplate);
    f("targetIndicator", targetIndicatorTemplate)("comboInputDelay", comboInputDelay);
    f("autoaimRangeBounds", autoaimRangeBounds);
    DescribeMask(f, "autoaimTargetsMask", autoaimTargetsMask);
    DescribeMask(f, "autoaimBlockingMask", autoaimBlockingMask);
    f("dashAnimLenght", dashAnimLenght)("moveDashAnimStartOffset", moveDashAnimStartOffset);
    f("moveDashAnimEndOffset", moveDashAnimEndOffset)("moveDashStartSpeed", moveDashStartSpeed);
    f("moveDashMaxSpeed", moveDashMaxSpeed)("dashChargesPerCooldown", dashChargesPerCooldown);
    f("moveDashCooldown", moveDashCooldown)("dashTimerHandle", dashTimerHandle);
    f("moveDashDamage", moveDashDamage);
    // OnStart and the pool use both templates without a test, so their absence has to be reported
    // here.
    f.Check(hitParticlesTemplate != nullptr, "hitParticles", "the template of the particles of a hit");
    f.Check(targetIndicatorTemplate != nullptr, "targetIndicator", "the template of the target's marker");
}

void PlayerAttackController::OnStart()
{
    bonusManager = Find<IBonusManager>();
    timerManager = Find<ITimersManager>();
    animEventPlayer = Find<IAnimEventPlayer>();
    enemyLayerMask = Service<ICombatService>().GetPlayerAttackTargetsLayerMask();
    characterController = Find<CharacterMover>();
    // The handler hears contacts outside a roll too and sorts them out itself by isDashing.
    characterController->Touched.Add(this, &PlayerAttackController::OnDashContact);
    auto& master = Service<IMasterManagerService>();
    // The pool keeps this maker and calls it later. Capturing master by reference refers to the
    // service itself and not to a local of OnStart, so it does not dangle when OnStart returns.
    onHitParticlesPool.emplace(
        [this, &master]() -> ParticleSystemHandler& {
            SceneObject& made = hitParticlesTemplate->Instantiate();
            master.SetSpawnParentTransformAsParent(made);
            return *made.Find<ParticleSystemHandler>();
        },
        [](ParticleSystemHandler&) {});
    // The camera's axes are read once, here; stick directions go by them from then on, even if the
    // camera turns.
    const SceneObject& camera = master.GetVirtualCamera();
    directionTranslator = DirectionTranslator(camera.Forward(), camera.Right());
    dashRemainingCharges = dashChargesPerCooldown;
    SceneObject& marker = targetIndicatorTemplate->Instantiate();
    master.SetSpawnParentTransformAsParent(marker);
    targetIndicator = marker.Find<TargetIndicator>();
    // Comes after the marker has been found, because SetAutoaimTarget passes the empty target on
    // only to a marker that exists.
    SetAutoaimTarget(nullptr);
    BindClips();
}

// Ties each clip to the methods that continue an attack: the event in mid clip deals the damage,
// the exit frees him for the next one. A clip missing from these lists would play but never hit,
// and its attack flag would stay set.
void PlayerAttackController::BindClips()
{
    using namespace AnimConstants;
    for (const char* clip : {PISTOL_01, RIFLE_01, SHOTGUN_01, ROCKET_01}) {
        animEventPlayer->SetOnExitCallback(clip, [this] { OnRangedAttackExit(); });
        animEventPlayer->SubscribeToEvents(clip, ANIM_NAME_ON_SHOOT, [this] { OnApplyRangedAttack(); });
        // From this event on the shot no longer counts for IsBusy, so he may turn, or start
        // something else, before the clip has ended.
        animEventPlayer->SubscribeToEvents(clip, ANIM_NAME_ON_EXIT_LOOKAT,
                                           [this] { isAttackingRanged = false; });
    }
    // Four clips for each kind of weapon match the combo steps 0 to LastBlow, which is 3. A longer
    // combo needs new clips here as well.
    for (const char* clip :
         {UNARMED_01, UNARMED_02, UNARMED_03, UNARMED_04, MELEE_01, MELEE_02, MELEE_03, MELEE_04}) {
        animEventPlayer->SetOnExitCallback(clip, [this] { OnMeleeAttackExit(); });
        animEventPlayer->SubscribeToEvents(clip, ANIM_NAME_ON_APPLY_ATTACK, [this] { OnApplyAttack(); });
    }
}

void PlayerAttackController::OnUpdate()
{
    // The present target goes in as the previous one, so he is kept while he stays valid and the
    // marker does not jump to whoever comes nearer.
    if (isActive)
        SetAutoaimTarget(GetAutoAimTarget(autoaimTarget.Get()));
}

// The target is cleared both ways: when switched off no marker stays behind, when switched on the
// next OnUpdate chooses afresh.
void PlayerAttackController::Activate(bool active)
{
    isActive = active;
    SetAutoaimTarget(nullptr);
}

void PlayerAttackController::OnWeaponEquiped(Weapon& weapon)
{
    autoaimTarget = nullptr; // its marker waits for the next choice
    // Swings meant for the former weapon are dropped, but a roll that waits survives the change.
    InteruptAttackQueue();
    BaseAttackController::OnWeaponEquiped(weapon);
    // With the default bounds of 3 and 15, a reach of 1.5 counts as 3 and one of 40 as 15. The
    // lower bound must not exceed the upper one, or std::clamp is undefined.
    currentWeaponRange =
        std::clamp(inventory->GetCurrentWeaponRange(), autoaimRangeBounds.x, autoaimRangeBounds.y);
}

// Ends a swing or shot in the flags, so that IsBusy does not hold him after a change of weapon; a
// roll goes on. The run layers are cleared only without a gun, as OnMoveStateChangedHandler drives
// them for one.
void PlayerAttackController::SetupAnimator(const WeaponData& weaponData)
{
    SetIsAttacking(false);
    isAttackingRanged = false;
    if (weaponData.weaponType != WeaponType::RANGED)
        SetRunLayers(0, 0);
    ShowCombo(0);
}

bool PlayerAttackController::CanAttack(IAttackable*)
{
    throw std::logic_error("the hero attacks when his player says so");
}

WeaponType PlayerAttackController::EquipedWeaponType() const
{
    return inventory->EquipedWeaponRecord()->Weapon->WeaponData->weaponType;
}

// The result is in the world, by the camera's axes. AttackMelee and AttackRanged take an exact
// zero vector for a tap without an aim.
Vec3 PlayerAttackController::GetAttackDirection(const AttackInputArgs& aim) const
{
    return Normalized(directionTranslator.GetDirection(aim.Horizontal, aim.Vertical));
}

void PlayerAttackController::OnAttackInputHandler(const AttackInputArgs& aim)
{
    // The wait ends at the tap, not at the swing: otherwise it could run out while the swing
    // stands in the queue, and the combo would fall back to step 0.
    StopComboWait();
    if (isDashing)
        return;
    // A gun has no combo and its shots do not queue: a tap during a shot, or before the weapon is
    // ready, is lost. Swings below queue up to maxAttacksQueue, so with 4 waiting the fifth tap is
    // dropped.
    if (EquipedWeaponType() == WeaponType::RANGED) {
        comboCount = 0;
        ShowCombo(0);
        if (isAttackingRanged || !inventory->ActiveWeapon()->CanAttackNow())
            return;
        if (!attackQueue.empty() || IsAttacking()) {
            InteruptAttackQueue(); // the next tap shoots
            return;
        }
        // Set here and not by the clip, so that ProcessAttackQueue, called later in the same
        // frame, already finds him busy.
        isAttackingRanged = true;
        AttackRanged(GetAttackDirection(aim));
    } else if (attackQueue.size() != static_cast<size_t>(maxAttacksQueue) && !isAttackingRanged)
        attackQueue.push_back({false, GetAttackDirection(aim)});
}

void PlayerAttackController::OnDashInputHandler(Vec3 direction)
{
    if (isDashing || dashRemainingCharges <= 0)
        return;
    // Must precede nextIsDash, since InteruptAttackQueue does nothing once that is set. The
    // waiting swings go, and the roll comes next. Its charge is spent only when Dash begins.
    InteruptAttackQueue();
    nextIsDash = true;
    attackQueue.push_back({true, direction});
}

void PlayerAttackController::TurnTo(const AttackInputArgs& aim)
{
    LookAlong(GetAttackDirection(aim));
}

void PlayerAttackController::InteruptAttackQueue()
{
    // The walking player calls this each frame; without the test, a roll waiting for a swing to
    // end would be wiped in the frame of its tap. The combo step is kept along with the queue.
    if (nextIsDash)
        return;
    attackQueue.clear();
    comboCount = 0;
}

void PlayerAttackController::ProcessAttackQueue()
{
    if (IsBusy() || attackQueue.empty())
        return;
    // The swing before started a new wait when its clip ended, after this tap had stopped the old
    // one. Stopping it again keeps comboCount for the swing about to start.
    StopComboWait();
    // A copy, because pop_front destroys the entry.
    const MeleeAttackArgs next = attackQueue.front();
    attackQueue.pop_front();
    if (next.IsDash)
        StartRoutine(Dash(next.Direction));
    // A swing that waited behind a roll may find a gun in his hand: it is dropped.
    else if (EquipedWeaponType() != WeaponType::RANGED && inventory->ActiveWeapon()->CanAttackNow())
        AttackMelee(next.Direction);
}

// Dash moves him by itself and a swing holds him in place, so both outrank a shot, during which he
// may still walk.
MovementBlockState PlayerAttackController::GetMovementBlockState() const
{
    if (IsAttacking() || isDashing)
        return MovementBlockState::BLOCK_ALL;
    return isAttackingRanged ? MovementBlockState::BLOCK_LOOK_AT : MovementBlockState::ALLOW;
}

// The bonus is a fraction: 0.25 plays the clips at 1.25 times their speed.
float PlayerAttackController::PlaybackSpeed() const
{
    return 1 + bonusManager->GetBonus(BonusType::ATTACK_SPEED);
}

Vec3 PlayerAttackController::DirectionWithoutAim() const
{
    const Vec3 way = autoaimTarget ? autoaimTarget->transform().Position() - GetTransform().Position()
                                   : GetTransform().Forward();
    // The height goes before the length is made 1, so he turns without tilting: a target at (3, 2,
    // 4) from him gives (0.6, 0, 0.8).
    return Normalized(Vec3(way.x, 0, way.z));
}

void PlayerAttackController::LookAlong(Vec3 direction)
{
    GetTransform().LookAt(GetTransform().Position() + direction);
}

// The two aiming layers change together, and OnMoveStateChangedHandler reads one of them back to
// learn what is shown.
void PlayerAttackController::SetRunLayers(float run, float aim)
{
    animator->SetLayerWeight(AnimConstants::LOCOMOTION_RANGED_BASE_LAYER_INDEX, run);
    animator->SetLayerWeight(AnimConstants::RANGED_RUN_LAYER_INDEX, aim);
    animator->SetLayerWeight(AnimConstants::ATTACK_RANGED_LAYER_INDEX, aim);
}

// Tells only the animator; comboCount is a separate state that callers change themselves.
void PlayerAttackController::ShowCombo(int step)
{
    animator->SetInt(AnimConstants::COMBO, step);
}

void PlayerAttackController::_Reset()
{
    // First of all, so that neither a roll nor a combo wait writes to the state cleared below. A
    // stopped Dash never reaches its own end, hence isDashing is cleared by hand.
    StopAllRoutines();
    autoaimTarget = nullptr;
    // Cleared directly, since InteruptAttackQueue would spare a waiting roll.
    attackQueue.clear();
    nextIsDash = isDashing = isAttackingRanged = false;
    SetIsAttacking(false);
    dashRemainingCharges = dashChargesPerCooldown;
    // The charges are already full; a timer left running would fill them again in the middle of a
    // later cooldown.
    timerManager->StopTimer(dashTimerHandle);
    comboCount = 0;
    alreadyHitAttackables.clear();
    ShowCombo(0);
    animator->SetBool(AnimConstants::IS_ATTACK, false);
    animator->SetBool(AnimConstants::ATTACK_RANGED, false);
    animator->SetFloat(AnimConstants::ATTACK_SPEED, 1);
    animator->Play(AnimConstants::LOCOMOTION);
    onHitParticlesPool->Clear();
    SetRunLayers(0, 0);
    BaseAttackController::_Reset();
}

} // namespace Tovak
