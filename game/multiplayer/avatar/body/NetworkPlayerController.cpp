#include "game/multiplayer/avatar/body/NetworkPlayerController.h"

#include "engine/animation/Animator.h"
#include "engine/content/Content.h"
#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/feedback/FloatingTextFeedback.h"
#include "engine/log/Log.h"
#include "engine/net/Hitbox.h"
#include "engine/net/Runner.h"
#include "engine/physics/Collider.h"
#include "engine/visual/Particles.h"
#include "game/combat/IAttackSkillManager.h"
#include "game/combat/aim/RangedThreatAreaDB.h"
#include "game/combat/aim/ThreatAreaManager.h"
#include "game/combat/clips/AnimConstants.h"
#include "game/core/IActivatable.h"
#include "game/core/ServiceProvider.h"
#include "game/core/camera/ICameraService.h"
#include "game/core/input/IInputService.h"
#include "game/core/time/ITimersManager.h"
#include "game/items/bonuses/IBonusManager.h"
#include "game/items/inventory/EquipedSkillSlot.h"
#include "game/items/progress/IUpgradesService.h"
#include "game/items/progress/UpgradeDatabase.h"
#include "game/items/skills/Skill.h"
#include "game/items/skills/SkillData.h"
#include "game/multiplayer/avatar/body/IRespawnable.h"
#include "game/multiplayer/avatar/body/NetworkInputPropagator.h"
#include "game/multiplayer/avatar/body/NetworkMovementController.h"
#include "game/multiplayer/avatar/body/NetworkPlayerAttackable.h"
#include "game/multiplayer/avatar/skills/NetworkSkillReactor.h"
#include "game/multiplayer/avatar/weapons/NetworkAttackController.h"
#include "game/multiplayer/avatar/weapons/NetworkPlayerInventory.h"
#include "game/multiplayer/rules/NetworkInGameManager.h"
#include "game/multiplayer/session/MultiplayerManager.h"
#include "game/online/analytics/IGameAnalyticsService.h"

// Its death and its next life are in NetworkPlayerLives.cpp.

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<NetworkPlayerController> registration("NetworkPlayerController");

constexpr float OthersWords = 0.65f; // of the size of a player's own: large ones would hide the fight

// What a player has who has bought them all.
BonusContainer AllUpgrades()
{
    BonusContainer all;
    for (const auto& database : Content::All<UpgradeDatabase>())
        for (const auto& upgrade : database->allUpgrades) {
            const auto bought = CopyOf(*upgrade);
            bought->SetLevel(bought->HighestLevel());
            bought->GetBonusContainer(all);
        }
    return all;
}

} // namespace

void NetworkPlayerController::Describe(Fields& f)
{
    f("onPickUpFeedbacks", onPickUpFeedbacks)("trailParticles", trailParticles);
    f("threatAreaYOffset", threatAreaYOffset)("threatAreaDB", threatAreaDB);
    f("representationObjects", representationObjects)("respawnTimerHandle", respawnTimerHandle);
    f("preRespawnTimerHandle", preRespawnTimerHandle)("afterDeathDisappearDelay", afterDeathDisappearDelay);
}

void NetworkPlayerController::OnCreated()
{
    animator = FindInChildren<Animator>();
    timers = Find<ITimersManager>();
    movement = Find<NetworkMovementController>();
    attacks = Find<NetworkAttackController>();
    inventory = Find<NetworkPlayerInventory>();
    skills = Find<IAttackSkillManager>();
    for (Collider* collider : Object().FindAllInChildren<Collider>())
        colliders.emplace_back(collider);
    for (Hitbox* hitbox : Object().FindAllInChildren<Hitbox>())
        hitboxes.emplace_back(hitbox);
}

void NetworkPlayerController::OnSpawned()
{
    Log::Info("PLAYER SPAWNED!");
    Object().SetName(playerRef().Text());
    lastPickUpProcessedIndex = lastPickUpIndex; // who comes late hears no old ones
    timers->UpdateTimerCallbacks(
        respawnTimerHandle, [this] { Respawn(); }, [this](float left) { OnRespawnTimerUpdated(left); });
    timers->UpdateTimerCallbacks(
        preRespawnTimerHandle, [this] { PreRespawn(); },
        [this](float left) { OnPrerespawnTimerUpdated(left); });
    auto& attackable = *Find<NetworkPlayerAttackable>();
    attackable.OnDeath().Add(this, [this](Vec3) { OnDeath(); });
    attackable.OnDeathFUN.Add(this, [this] { Activate(false); });
    movement->OnMoveStateChanged.Add(attacks.Get(), &NetworkAttackController::OnMoveStateChangedHandler);
    if (auto* referee = NetworkInGameManager::Instance()) {
        referee->OnStartPlay.Add(this, &NetworkPlayerController::OnStartPlayHandler);
        referee->OnRoundFinished.Add(this, &NetworkPlayerController::OnRoundEndHandler);
    }
    if (MultiplayerManager* match = MultiplayerManager::Instance())
        match->RegisterPlayerObject(playerRef(), GetNetworkObject());
    if (HasInputAuthority())
        BecomeTheLocalPlayers();
    else if (auto* text = onPickUpFeedbacks ? onPickUpFeedbacks->Last<FloatingTextFeedback>() : nullptr)
        text->look.size *= OthersWords;
}

void NetworkPlayerController::BecomeTheLocalPlayers()
{
    if (auto* camera = ServiceProvider::FindService<ICameraService>()) {
        camera->InitCameraTarget(Object());
        camera->ActivateCameraTarget(true);
    }
    if (auto* upgrades = ServiceProvider::FindService<IUpgradesService>())
        RPC_SetUpgrades(upgrades->GetBonus(EffectTarget::DAZU));
    if (!threatAreaDB || !ServiceProvider::FindService<IInputService>())
        return;
    auto& threatAreas = Object().AddComponent<ThreatAreaManager>();
    inventory->OnInited.Add(&threatAreas,
                            [this, &threatAreas] { threatAreas.Init(threatAreaYOffset, threatAreaDB); });
}

void NetworkPlayerController::OnDespawned()
{
    if (MultiplayerManager* match = MultiplayerManager::Instance())
        match->UnregisterPlayerObject(playerRef());
    if (HasInputAuthority())
        ShowActive(false);
}

PlayerRef NetworkPlayerController::playerRef() const
{
    return GetNetworkObject().InputAuthority();
}

void NetworkPlayerController::Setup(PlayerRef, uint8_t newTeam)
{
    Find<NetworkPlayerAttackable>()->SetTeam(newTeam);
}

void NetworkPlayerController::SetUpgrades(NetworkBonusContainer bonus)
{
    if (std::exchange(hasUpgrades, true))
        return;
    bonus.LimitTo(AllUpgrades());
    Find<IBonusManager>()->SetBonus(BonusSource::UPGRADES, bonus);
}

void NetworkPlayerController::Activate(bool active)
{
    isActive = active;
    if (GetNetworkObject().IsSimulated())
        IsActive = active;
    for (IActivatable* part : Object().FindAll<IActivatable>())
        part->Activate(active);
    for (const auto& collider : colliders)
        if (collider)
            collider->SetEnabled(active);
    for (const auto& hitbox : hitboxes)
        if (hitbox)
            hitbox->SetEnabled(active);
}

void NetworkPlayerController::OnStartPlayHandler()
{
    Log::Info("PLayer recievced start play event " + std::to_string(Tick()));
    Activate(true);
}

void NetworkPlayerController::OnTick()
{
    if (IsActive != isActive)
        Activate(IsActive);
    if (!IsActive || !GetNetworkObject().IsSimulated())
        return;
    // Who has fallen silent stands still.
    Steer(GetInput<NetworkInputContainer>().value_or(NetworkInputContainer()));
}

bool NetworkPlayerController::IsPerformingSkill() const
{
    return skills && skills->IsPerformingSkill();
}

bool NetworkPlayerController::CanUseSkills() const
{
    return !attacks->IsBusy() && !IsPerformingSkill();
}

bool NetworkPlayerController::CanStrike() const
{
    return !movement->IsDash && !IsPerformingSkill();
}

// The order matters: what he does with his weapon goes before his swings, and walking ends the swings that
// wait, not the one just tapped.
void NetworkPlayerController::Steer(const NetworkInputContainer& input)
{
    if (inventory->IsInited()) {
        if (const int slot = input.WeaponButton();
            slot >= 0 && slot < static_cast<int>(inventory->EquipedWeaponSlots().size())) {
            inventory->SetScheduledSwapIndex(slot);
            attacks->InteruptAttackQueue();
        }
        const bool swapped = !attacks->IsBusy() && inventory->AttemptWeaponSwap();
        const bool reloads = !swapped && !attacks->IsBusy() && inventory->TryReload();
        if (swapped || reloads)
            attacks->InteruptAttackQueue();
        if (CanUseSkills())
            UseSkill(input);
        if (input.IsAttack() && !IsPerformingSkill() && !swapped && !reloads)
            attacks->OnAttackInputHandler(input.attackVector.x, input.attackVector.y);
        if (input.IsDash() && !IsPerformingSkill())
            attacks->OnDashInputHandler(input.attackVector.x, input.attackVector.y);
        attacks->ProcessMeleeQueue();
        if (input.moveVector != Vec2(0))
            attacks->InteruptAttackQueue();
    }
    const bool looksAside = throwsAside && IsPerformingSkill();
    movement->ProcessInput(input,
                           looksAside ? MovementBlockState::BLOCK_LOOK_AT : attacks->GetMovementBlockState());
}

// What he throws goes where he looks.
void NetworkPlayerController::UseSkill(const NetworkInputContainer& input)
{
    const auto& slots = inventory->EquipedSkillSlots();
    const int slot = input.SkillButton();
    if (slot < 0 || slot >= static_cast<int>(slots.size()))
        return;
    const bool isAimed = !input.IsAttack() && !input.IsDash() && input.attackVector != Vec2(0);
    throwsAside = isAimed && inventory->CanUseSkill(slot);
    if (throwsAside)
        attacks->TurnTo(input.attackVector.x, input.attackVector.y);
    if (!inventory->ActivateSkill(slot, false))
        return;
    if (auto* reactor = Find<NetworkSkillReactor>())
        reactor->SetSkillUsed(slot);
    auto* analytics =
        inventory->IsCountedNow() ? ServiceProvider::FindService<IGameAnalyticsService>() : nullptr;
    if (analytics)
        analytics->OnSkillUsed(slots[static_cast<size_t>(slot)]->skill->SkillData->Name());
}

// What is seen.

void NetworkPlayerController::OnRender()
{
    if (IsActive != isShownActive)
        ShowActive(IsActive);
    ShowPickUp();
    const auto* propagator = HasInputAuthority() && IsActive ? NetworkInputPropagator::Instance() : nullptr;
    if (propagator && propagator->IsActive())
        movement->ProcessInput(propagator->RenderInput(), attacks->GetMovementBlockState());
}

void NetworkPlayerController::ShowActive(bool active)
{
    isShownActive = active;
    Log::Info("Activate player " + Object().Name() + " enable " + (active ? "True" : "False"));
    if (active) {
        EnableRepresentation(true);
        if (animator)
            animator->Play(AnimConstants::LOCOMOTION);
    }
    if (trailParticles)
        active ? trailParticles->Play() : trailParticles->Clear();
    if (!HasInputAuthority())
        return;
    hasPlayedCircleIn = hasPlayedCircleOut = false;
    if (auto* propagator = NetworkInputPropagator::Instance())
        active ? propagator->Init(this) : propagator->Stop();
}

void NetworkPlayerController::EnableRepresentation(bool enable)
{
    for (const auto& object : representationObjects)
        if (object)
            object->SetActive(enable);
}

void NetworkPlayerController::OnPickUp(uint8_t pickableGUID)
{
    if (HasStateAuthority())
        pickUpsArgs.Set(lastPickUpIndex++, pickableGUID);
}

} // namespace Tovak
