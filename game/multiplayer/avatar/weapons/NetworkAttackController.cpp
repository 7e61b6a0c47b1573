#include "game/multiplayer/avatar/weapons/NetworkAttackController.h"

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/Sound.h"
#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/log/Log.h"
#include "engine/net/Runner.h"
#include "game/combat/ICombatService.h"
#include "game/combat/aim/TargetIndicator.h"
#include "game/combat/clips/AnimConstants.h"
#include "game/combat/clips/IAnimEventPlayer.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/core/time/ITimersManager.h"
#include "game/items/bonuses/IBonusManager.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/owned/Weapon.h"
#include "game/items/weapons/LiveWeaponRecord.h"
#include "game/multiplayer/avatar/body/NetworkAnimatorSyncer.h"
#include "game/multiplayer/avatar/body/NetworkMovementController.h"
#include "game/multiplayer/avatar/body/TickOrders.h"

// The attacks themselves are in NetworkMeleeAttack.cpp and NetworkRangedAttack.cpp, the choice of a target in
// NetworkAutoAim.cpp.

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<NetworkAttackController> registration("NetworkAttackController");

} // namespace

void NetworkAttackController::Describe(Fields& f)
{
    f("maxAttacksQueue", maxAttacksQueue)("comboInputDelay", comboInputDelay)("buffersSize", buffersSize);
    DescribeMask(f, "autoaimTargetsMask", autoaimTargetsMask);
    DescribeMask(f, "autoaimBlockingMask", autoaimBlockingMask);
    f("autoaimRangeBounds", autoaimRangeBounds)("dashMaxCharges", dashMaxCharges);
    f("dashRefreshTime", dashRefreshTime)("dashRefreshTimerHandle", dashRefreshTimerHandle);
    f("attackHitAudioSource", attackHitAudioSource)("unarmedAttackHitClips", unarmedAttackHitClips);
    f("unarmedAttackMissClips", unarmedAttackMissClips)("meleeAttackHitClips", meleeAttackHitClips);
    f("meleeAttackMissClips", meleeAttackMissClips)("onAttackHitFeedbacks", onAttackHitFeedbacks);
    f("onAttackMissFeedbacks", onAttackMissFeedbacks);
    f("targetIndicator", targetIndicatorPrefab);
    f.Check(maxAttacksQueue > 0 && maxAttacksQueue <= static_cast<int>(Queue), "maxAttacksQueue", "1 to 4");
}

void NetworkAttackController::OnCreated()
{
    inventory = Find<Inventory>();
    movement = Find<NetworkMovementController>();
    animEventPlayer = Find<IAnimEventPlayer>();
    animator = FindInChildren<Animator>();
    timersManager = Find<ITimersManager>();
    animatorSyncer = Find<NetworkAnimatorSyncer>();
    bonusManager = Find<IBonusManager>();
    attackable = Find<IAttackable>();
    hitsBuffer.reserve(static_cast<size_t>(buffersSize));
    attackablesBuffer.resize(static_cast<size_t>(buffersSize));
}

void NetworkAttackController::OnSpawned()
{
    hasAuthority = !IsProxy();
    targetLayermask = Service<ICombatService>().GetMultiplayerBulletCollisionMask();
    const SceneObject& camera = Service<IMasterManagerService>().GetVirtualCamera();
    directionTranslator = DirectionTranslator(camera.Forward(), camera.Right());
    inventory->OnWeaponEquiped.Add(this, &NetworkAttackController::OnWeaponEquiped);
    BindClips();
    meleeClipInfoProcessed = meleeClipInfoLast;
    if (HasInputAuthority()) {
        targetIndicator =
            targetIndicatorPrefab ? targetIndicatorPrefab->Instantiate().Find<TargetIndicator>() : nullptr;
        if (targetIndicator)
            targetIndicator->SetTarget(nullptr);
    }
    if (hasAuthority) {
        movement->OnDashFinishedFixed.Add(this, &NetworkAttackController::OnExitDash);
        timersManager->UpdateTimerCallbacks(dashRefreshTimerHandle, [this] { dashCharges = dashMaxCharges; },
                                            {});
    }
    if (HasStateAuthority()) {
        comboCount = -1;
        dashCharges = dashMaxCharges;
    }
}

void NetworkAttackController::BindClips()
{
    using namespace AnimConstants;
    for (const char* clip : {PISTOL_01, RIFLE_01, SHOTGUN_01, ROCKET_01}) {
        animEventPlayer->SetOnExitCallback(clip, [] {});
        animEventPlayer->SubscribeToEvents(clip, ANIM_NAME_ON_SHOOT, [this] { OnShoot(); });
        animEventPlayer->SubscribeToEvents(clip, ANIM_NAME_ON_EXIT_LOOKAT, [this] {
            if (hasAuthority)
                IsAttackingRanged = false;
        });
    }
    for (const char* clip :
         {UNARMED_01, UNARMED_02, UNARMED_03, UNARMED_04, MELEE_01, MELEE_02, MELEE_03, MELEE_04}) {
        animEventPlayer->SetOnExitCallback(clip, [this] { OnExitMelee(); });
        animEventPlayer->SubscribeToEvents(clip, ANIM_NAME_ON_APPLY_ATTACK, [this] { OnApplyAttack(); });
    }
}

void NetworkAttackController::OnDespawned()
{
    if (targetIndicator)
        targetIndicator->Object().Destroy();
}

int NetworkAttackController::TickOrder() const
{
    return TickOrders::Attacks;
}

void NetworkAttackController::OnTick()
{
    if (!IsActive || !GetNetworkObject().IsSimulated())
        return;
    if (!IsAttacking && comboCount >= 1 && DelayedMeleeInputTimer.Get().HasExpiredOrIsNone(Tick())) {
        comboCount = -1;
        animatorSyncer->SetComboCount(-1);
    }
    AutoAimTargetGUID = GetAutoAimTarget(AutoAimTargetGUID, AutoAimRange());
}

// What the player wants

Vec3 NetworkAttackController::GetAttackDirection(float horizontal, float vertical) const
{
    return Normalized(directionTranslator.GetDirection(horizontal, vertical));
}

void NetworkAttackController::OnAttackInputHandler(float horizontal, float vertical)
{
    const LiveWeaponRecord* const weapon = inventory->ActiveWeapon();
    if (!IsActive || !hasAuthority || !weapon)
        return;
    const Vec3 direction = GetAttackDirection(horizontal, vertical);
    DelayedMeleeInputTimer = TickTimer();
    if (weapon->Weapon->WeaponData->weaponType == WeaponType::RANGED) {
        if (IsBusy() || !weapon->CanAttackNow())
            InteruptAttackQueue();
        else
            AttackRanged(direction);
        return;
    }
    const auto beforeHead = static_cast<size_t>(maxAttacksQueue + meleeQueueLast - 1);
    if (IsAttackingRanged || movement->IsDash || MeleeQueue[beforeHead].state == MeleeAttackState::PENDING)
        return;
    Enqueue(direction, false);
}

void NetworkAttackController::OnDashInputHandler(float x, float y)
{
    if (!IsActive || !hasAuthority || IsAttackingRanged || movement->IsDash || dashCharges == 0)
        return;
    InteruptAttackQueue();
    Enqueue(GetAttackDirection(x, y), true);
}

void NetworkAttackController::TurnTo(float horizontal, float vertical)
{
    movement->SetLookDirection(GetAttackDirection(horizontal, vertical));
}

// Where the queue is full the player presses in vain.
void NetworkAttackController::Enqueue(Vec3 direction, bool isDash)
{
    for (int i = 0; i < maxAttacksQueue; ++i) {
        const auto place = static_cast<size_t>(meleeQueueLast + i);
        if (MeleeQueue[place].state != MeleeAttackState::FINISHED)
            continue;
        return MeleeQueue.Set(place, {direction, direction != Vec3(0), MeleeAttackState::PENDING, isDash});
    }
    if (!std::exchange(toldOfFullQueue, true))
        Log::Error("Invalid last index! Couldn't add new atk!");
}

void NetworkAttackController::ProcessMeleeQueue()
{
    if (IsBusy())
        return;
    const MeleeAttackArgs head = MeleeQueue[meleeQueueLast];
    if (head.state != MeleeAttackState::PENDING)
        return;
    if (head.isDash)
        return DoDash();
    const LiveWeaponRecord* const weapon = inventory->ActiveWeapon();
    if (weapon && weapon->Weapon->WeaponData->weaponType == WeaponType::RANGED)
        return FinishHead(); // it waited behind a roll, and he has taken a gun in hand meanwhile
    if (!weapon || !weapon->CanAttackNow())
        return;
    DelayedMeleeInputTimer = TickTimer();
    AttackMelee();
}

void NetworkAttackController::InteruptAttackQueue()
{
    if (!hasAuthority)
        return;
    for (int i = 0; i < 2; ++i)
        if (const MeleeAttackArgs next = MeleeQueue[static_cast<size_t>(meleeQueueLast + i)];
            next.state == MeleeAttackState::PENDING && next.isDash)
            return;
    for (size_t i = 0; i < Queue; ++i)
        if (MeleeQueue[i].state == MeleeAttackState::PENDING)
            MeleeQueue.Set(i, {});
    DelayedMeleeInputTimer = TickTimer();
}

void NetworkAttackController::FinishHead()
{
    MeleeAttackArgs head = MeleeQueue[meleeQueueLast];
    head.state = MeleeAttackState::FINISHED;
    MeleeQueue.Set(meleeQueueLast++, head);
}

// Rolls

void NetworkAttackController::DoDash()
{
    if (!hasAuthority || !IsActive)
        return;
    MeleeAttackArgs head = MeleeQueue[meleeQueueLast];
    if (dashCharges == 0) // one that was pressed with another, for the last charge
        return FinishHead();
    head.state = MeleeAttackState::ACTIVE;
    MeleeQueue.Set(meleeQueueLast, head);
    movement->DoDash(head.hasDirection ? Vec3(head.direction) : Vec3(0));
    dashCharges -= 1;
    timersManager->RegisterTimer(dashRefreshTimerHandle, dashRefreshTime,
                                 [this] { dashCharges = dashMaxCharges; });
}

void NetworkAttackController::OnExitDash()
{
    if (IsActive && hasAuthority)
        FinishHead();
}

// State

bool NetworkAttackController::IsBusy() const
{
    return IsAttacking || IsAttackingRanged || movement->IsDash;
}

MovementBlockState NetworkAttackController::GetMovementBlockState() const
{
    if (IsAttacking || movement->IsDash)
        return MovementBlockState::BLOCK_ALL;
    return IsAttackingRanged ? MovementBlockState::BLOCK_LOOK_AT : MovementBlockState::ALLOW;
}

float NetworkAttackController::PlaybackSpeed() const
{
    return 1 + bonusManager->GetBonus(BonusType::ATTACK_SPEED);
}

void NetworkAttackController::OnWeaponEquiped(Weapon&)
{
    if (!hasAuthority)
        return;
    InteruptAttackQueue();
    IsAttacking = false;
    IsAttackingRanged = false;
    AutoAimTargetGUID = 0;
}

void NetworkAttackController::Activate(bool active)
{
    IsActive = active;
    AutoAimTargetGUID = 0;
}

void NetworkAttackController::OnRespawn()
{
    if (!hasAuthority)
        return;
    IsAttacking = false;
    IsAttackingRanged = false;
    dashCharges = dashMaxCharges;
    timersManager->StopTimer(dashRefreshTimerHandle);
    comboCount = 0;
    meleeQueueLast = 0;
    DelayedMeleeInputTimer = TickTimer();
    MeleeQueue.Fill({});
    animatorSyncer->SetComboCount(-1);
}

void NetworkAttackController::OnMoveStateChangedHandler(float speed)
{
    using namespace AnimConstants;
    if (!animator)
        return;
    animator->SetLayerWeight(LOCOMOTION_RANGED_BASE_LAYER_INDEX, speed > 0 ? 1.0f : 0.0f);
    const LiveWeaponRecord* const weapon = inventory->ActiveWeapon();
    if (!weapon || weapon->Weapon->WeaponData->weaponType != WeaponType::RANGED)
        return;
    const float shown = animator->LayerWeight(RANGED_RUN_LAYER_INDEX);
    const auto aimOnTheRun = [this](float weight) {
        animator->SetLayerWeight(RANGED_RUN_LAYER_INDEX, weight);
        animator->SetLayerWeight(ATTACK_RANGED_LAYER_INDEX, weight);
    };
    if (speed > 0 && shown < 0.5f)
        aimOnTheRun(1);
    else if (speed < 0.001f && shown > 0.5f)
        aimOnTheRun(0);
}

// What is seen and heard

void NetworkAttackController::OnRender()
{
    ProcessLastMeleeClipInfo();
    if (targetIndicator)
        targetIndicator->SetTarget(IsActive ? AutoaimTarget() : nullptr);
}

} // namespace Tovak
