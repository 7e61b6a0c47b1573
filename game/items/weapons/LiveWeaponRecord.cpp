/*
 * Runs a weapon in a character's hands: attacks, cooldowns, reloads and the visibility of its
 * model. StartAttack spends a bullet and then starts a cooldown, unless the magazine has run
 * empty; StartReload fills the magazine when its timer ends. Bullets live in the inventory's
 * bullet manager and times in the character's timers manager, under the three handles given at
 * construction. Either manager may be absent, and the methods then treat the weapon as needing no
 * ammunition or as having no cooldown.
 */
#include "game/items/weapons/LiveWeaponRecord.h"

#include "engine/audio/AudioSource.h"
#include "engine/content/EnumNames.h"
#include "engine/log/Log.h"
#include "engine/scene/WhileAlive.h"
#include "game/combat/WeaponController.h"
#include "game/core/ServiceProvider.h"
#include "game/core/time/ITimersManager.h"
#include "game/items/IItemsService.h"
#include "game/items/bonuses/IBonusManager.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/owned/Weapon.h"
#include "game/items/weapons/IBulletManager.h"

#include <algorithm>

// The compiler takes the references that timers hold for released ones.
#pragma GCC diagnostic ignored "-Wuse-after-free"

namespace Tovak {

LiveWeaponRecord::LiveWeaponRecord(std::shared_ptr<Tovak::Weapon> weapon, Tovak::Inventory& inventory,
                                   TimerHandle normalTimerHandle, TimerHandle heavyTimerHandle,
                                   TimerHandle reloadTimerHandle)
    : Weapon(std::move(weapon)), inventory(inventory), normalTimerHandle(normalTimerHandle),
      heavyTimerHandle(heavyTimerHandle), reloadTimerHandle(reloadTimerHandle),
      timersManager(inventory.Find<ITimersManager>()), bonusManager(inventory.Find<IBonusManager>())
{
    const WeaponData& data = *Weapon->WeaponData;
    // Leaves bulletManager null, which the other methods take to mean that no ammunition is
    // needed.
    if (data.infiniteUses)
        return;
    bulletManager = inventory.GetBulletManager(data.SubType);
    if (!bulletManager) // content's fault: only players have ammunition
        Engine::Log::Error(data.Name() + " needs ammunition, which " + inventory.Object().Path() +
                           " doesn't have");
    reloadClip = Service<IItemsService>().GetReloadAudioClip(data.SubType);
}

LiveWeaponRecord::~LiveWeaponRecord() = default;

void LiveWeaponRecord::SetWeaponController(Tovak::WeaponController* controller)
{
    weaponController = controller;
    // Kept apart from the controller, which can vanish with its character while the model still
    // has to be released in Dispose.
    hasModel = true;
    controller->SetWeapon(Weapon);
}

bool LiveWeaponRecord::CanAttackNow() const
{
    // An empty magazine blocks the attack even when the cooldown is over.
    return (!timersManager || timersManager->TimerExpired(normalTimerHandle)) &&
           !(bulletManager && bulletManager->IsReload());
}

bool LiveWeaponRecord::CanBeUsed() const
{
    // Counts the reserve too, so a weapon waiting for a reload is still usable although
    // CanAttackNow refuses it.
    return !bulletManager || bulletManager->TotalBulletCount() > 0;
}

float LiveWeaponRecord::RemainingCooldown() const
{
    if (Weapon->WeaponData->cooldown <= 0 || !timersManager)
        return 0;
    return std::max(0.0f, timersManager->GetTimerRemainingTime(normalTimerHandle));
}

float LiveWeaponRecord::RemainingHeavyAttackCooldown() const
{
    return timersManager ? std::max(0.0f, timersManager->GetTimerRemainingTime(heavyTimerHandle)) : 0;
}

float LiveWeaponRecord::GetReloadTime() const
{
    const float reduction = bonusManager ? bonusManager->GetBonus(BonusType::RELOAD) : 0;
    // A bonus of 0.25 shortens a reload of 2 seconds to 1.5, and a bonus above 1 makes it 0.
    return std::max(0.0f, (1 - reduction) * Weapon->GetReloadTime());
}

void LiveWeaponRecord::StartAttack(AttackType attackType, float bonusRangePerc, Engine::Vec3 direction)
{
    bool isOutOfBullets = false, isReload = false;
    if (bulletManager)
        bulletManager->ConsumeBullet(isOutOfBullets, isReload);
    // With 1 bullet loaded and 30 in reserve, the shot sets isReload alone and no cooldown starts.
    // With an empty reserve both flags are set, and a swap to index 0 is scheduled as well.
    if (!isOutOfBullets && !isReload) // the reload stands in for the cooldown
        StartCooldown(attackType);
    if (isOutOfBullets)
        inventory->SetScheduledSwapIndex(0);
    // Bullets and cooldown are dealt with even when there is no controller to aim.
    if (weaponController) {
        weaponController->UpdateWeaponRange(bonusRangePerc);
        weaponController->CacheDirections(direction, attackType == AttackType::HEAVY);
    }
}

void LiveWeaponRecord::StartCooldown(AttackType attackType)
{
    const WeaponData& data = *Weapon->WeaponData;
    if (attackType == AttackType::NORMAL)
        StartTimer(normalTimerHandle, data.cooldown, OnCooldownFinished, OnCooldownRemainingTimeUpdated);
    else if (attackType == AttackType::HEAVY)
        StartTimer(heavyTimerHandle, data.heavyAttackCooldown, OnHeavyCooldownFinished,
                   OnHeavyCooldownRemainingTimeUpdated);
    else
        Engine::Log::Error("Attempting to start cooldown of attack type => " +
                           std::string(Engine::NameOf(attackType)));
}

void LiveWeaponRecord::StartTimer(TimerHandle handle, float delay, Engine::Event<>& finished,
                                  Engine::Event<float>& updated)
{
    // Without a delay or timers the end is told at once, inside the call, so during StartAttack
    // listeners hear of it before the controller gets its directions.
    if (delay <= 0 || !timersManager) {
        Tell(finished);
        return;
    }
    // The character's timers may outlive the record.
    const auto finish = [this, &finished] { Tell(finished); };
    const auto update = [&updated](float remaining) { updated(remaining); };
    timersManager->RegisterTimer(handle, delay, WhileAlive(*this, finish), WhileAlive(*this, update));
}

// True means that a reload is under way, whether it began now or earlier; a repeated call neither
// restarts the timer nor plays the sound again.
bool LiveWeaponRecord::StartReload(Engine::AudioSource* audioSource)
{
    if (!bulletManager || !timersManager)
        return false;
    if (!timersManager->TimerExpired(reloadTimerHandle))
        return true;
    // Once the magazine is known to be empty, a total above 0 means that the reserve has something
    // to load.
    if (!bulletManager->IsReload() || bulletManager->TotalBulletCount() <= 0)
        return false;
    if (audioSource && inventory->IsToldNow()) {
        audioSource->Stop();
        audioSource->SetClip(reloadClip);
        audioSource->Play();
    }
    const auto finish = [this] {
        // Comes before the event, so that listeners find the magazine filled. It happens even when
        // Tell keeps silent.
        bulletManager->Reload();
        Tell(OnReloadFinished);
    };
    const auto update = [this](float remaining) {
        const float whole = GetReloadTime(); // it may have changed meanwhile
        // Reports the share still to go: 0.5 seconds left of 2 gives 0.25. A reload time of 0
        // would divide by zero, hence the test.
        OnReloadTimeUpdated(whole > 0 ? remaining / whole : 0);
    };
    timersManager->RegisterTimer(reloadTimerHandle, GetReloadTime(), WhileAlive(*this, finish),
                                 WhileAlive(*this, update));
    // Told after the timer is registered, so a listener that asks already finds the reload
    // running.
    Tell(OnReloadStarted);
    return true;
}

void LiveWeaponRecord::Tell(Engine::Event<>& event) const
{
    // Holds back only the announcement; the change that it announces has its effect either way.
    if (inventory->IsToldNow())
        event();
}

void LiveWeaponRecord::ShowModel(bool shown)
{
    if (weaponController)
        weaponController->Object().SetActive(shown);
}

void LiveWeaponRecord::EnableRender()
{
    ShowModel(true);
    OnActivated();
}

void LiveWeaponRecord::DisableRender()
{
    ShowModel(false);
    OnDeactivated();
}

void LiveWeaponRecord::Disable()
{
    // Cuts short a reload but leaves both cooldown timers alone, so they go on while the weapon is
    // put away.
    if (bulletManager && bulletManager->IsReload() && timersManager)
        timersManager->StopTimer(reloadTimerHandle);
}

void LiveWeaponRecord::Reset()
{
    ShowModel(false);
    for (auto* event : {&OnCooldownFinished, &OnHeavyCooldownFinished, &OnReloadStarted, &OnReloadFinished,
                        &OnActivated, &OnDeactivated})
        event->Clear();
    for (auto* event :
         {&OnCooldownRemainingTimeUpdated, &OnHeavyCooldownRemainingTimeUpdated, &OnReloadTimeUpdated})
        event->Clear();
    if (!bulletManager)
        return;
    if (timersManager) // a late reload would burn a magazine
        timersManager->StopTimer(reloadTimerHandle);
    // Refills the magazine, which is why the reload is stopped first: with 30 loaded and 60 in
    // reserve, a late finish would load 30 from the reserve and lose the 30 already there. The
    // listeners of the bullet manager go too, including those of other weapons that share it.
    bulletManager->_Reset();
}

void LiveWeaponRecord::Dispose()
{
    // Clearing the flag in the same step keeps a second Dispose from releasing the model twice.
    if (std::exchange(hasModel, false)) {
        if (weaponController) // it may have gone with its character
            weaponController->Object().Destroy();
        Weapon->WeaponData->ReleaseModel();
    }
    // Frees all three handles, whether or not the weapon ever had a model.
    if (timersManager)
        for (const TimerHandle handle : {normalTimerHandle, heavyTimerHandle, reloadTimerHandle})
            timersManager->UnregisterTimer(handle);
}

} // namespace Tovak
