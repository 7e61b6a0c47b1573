/*
 * Keeps a small bar in step with the equipped weapons: bullets in the magazine, or the progress of
 * a reload. Init must come first, as it attaches the listeners to each weapon record; when a
 * weapon is activated, its reload events are attached too, and they are dropped again when it is
 * deactivated. Two separate switches decide what is visible: the weapon in hand turns the sprites'
 * parent on or off, while map, round and tutorial events turn the whole bar on or off. Neither
 * switch resets the other.
 */
#include "game/ui/screens/hud/BulletBarUIController.h"

#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "engine/visual/WorldBar.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/EquipedWeaponSlot.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/owned/Weapon.h"
#include "game/items/weapons/IBulletManager.h"
#include "game/items/weapons/LiveWeaponRecord.h"
#include "game/multiplayer/rules/IMatchFeed.h"
#include "game/ui/screens/hud/IInGameUIService.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<BulletBarUIController> registration("BulletBarUIController");
}

void BulletBarUIController::Describe(Fields& f)
{
    f("parent", parent)("bulletSpritesParent", bulletSpritesParent)("bulletBar", bulletBar);
    f("reloadBar", reloadBar)("reloadLocalizedString", reloadLocalizedString);
}

void BulletBarUIController::OnStart()
{
    // Each event subscribed here has its own Handler overload below, and they differ in nothing
    // but the event's type.
    auto& events = Service<IEventAggregator>();
    events.Subscribe<OnSubMapStart>(this);
    events.Subscribe<OnSubMapExit>(this);
    events.Subscribe<OnMapStartEventArgs>(this);
    events.Subscribe<OnHubEnterEventArgs>(this);
    events.Subscribe<OnCombatTutorialMapStartEventArgs>(this);
    events.Subscribe<OnCombatTutorialChangedToAttackStateEventArgs>(this);
    events.Subscribe<OnCombatTutorialAboutToFinishedEventArgs>(this);
}

void BulletBarUIController::Init(Inventory& inventory)
{
    // Starts hidden and in bullet mode, so that nothing of an earlier inventory or a half-done
    // reload stays visible until a weapon reports its activation.
    ShowBulletBar(false);
    ShowBullets();
    for (const auto& slot : inventory.EquipedWeaponSlots()) {
        // A slot may be without a record, and then there is nothing to follow.
        LiveWeaponRecord* const record = slot->Record();
        if (!record)
            continue;
        // Removing before adding lets Init run again on the same records without a handler firing
        // twice.
        record->OnActivated.RemoveAllOf(this);
        record->OnDeactivated.RemoveAllOf(this);
        // The listener sits in the record's own event, so the captured pointer is valid whenever
        // it fires.
        record->OnActivated.Add(this, [this, record] { OnWeaponActivated(*record); });
        record->OnDeactivated.Add(this, [this, record] { OnWeaponDeactivated(*record); });
        if (const auto& bullets = record->BulletManager()) {
            bullets->OnMagBulletsUpdated().RemoveAllOf(this);
            // The magazine size is copied into the listener now, while the bullets left come with
            // every event; a different size takes another Init.
            bullets->OnMagBulletsUpdated().Add(
                this, [this, size = bullets->MagSize()](int left) { SetBulletImage(left, size); });
        }
    }
    // A match feed need not exist, so the round's end is followed where one is found.
    if (auto* match = ServiceProvider::FindService<IMatchFeed>()) {
        match->RoundEnds().RemoveAllOf(this);
        match->RoundEnds().Add(this, [this](uint8_t) { HideBulletBar(true); });
    }
}

void BulletBarUIController::ShowBulletBar(bool show)
{
    bulletSpritesParent->SetActive(show);
}

void BulletBarUIController::HideBulletBar(bool hide)
{
    // The argument is inverted: true switches the parent off.
    parent->SetActive(!hide);
}

void BulletBarUIController::ShowBullets()
{
    // Bullets and reload exclude each other, so this and ShowReload always set both bars.
    reloadBar->Object().SetActive(false);
    bulletBar->Object().SetActive(true);
}

void BulletBarUIController::ShowReload()
{
    reloadBar->Object().SetActive(true);
    bulletBar->Object().SetActive(false);
}

// Nobody counts more than five bullets in the middle of a fight.
void BulletBarUIController::SetBulletImage(int magBulletCount, int magSize)
{
    // Other sizes are logged and leave the bar as it was. With 2 bullets of 5 it gets five
    // segments, a maximum of 5 and a value of 2; a size of 4 changes nothing.
    if (magSize != 3 && magSize != 5)
        return Log::Error("Bullet bar doesn't support mag size -> " + std::to_string(magSize));
    bulletBar->segments = magSize;
    bulletBar->maximum = static_cast<float>(magSize);
    bulletBar->value = static_cast<float>(magBulletCount);
}

void BulletBarUIController::OnWeaponActivated(LiveWeaponRecord& record)
{
    const auto& bullets = record.BulletManager();
    // A weapon without a bullet manager has no magazine to show, so its activation hides the
    // sprites and attaches nothing.
    ShowBulletBar(bullets != nullptr);
    if (!bullets)
        return;
    ShowBullets();
    // A second activation without a deactivation in between would otherwise leave two sets of
    // reload listeners.
    record.OnReloadStarted.RemoveAllOf(this);
    record.OnReloadFinished.RemoveAllOf(this);
    record.OnReloadTimeUpdated.RemoveAllOf(this);
    record.OnReloadStarted.Add(this, &BulletBarUIController::OnReloadStarted);
    record.OnReloadFinished.Add(this, &BulletBarUIController::ShowBullets);
    record.OnReloadTimeUpdated.Add(this, &BulletBarUIController::OnReloadTimeUpdated);
    // The update event reports later changes, so the present count has to be read once here.
    SetBulletImage(bullets->ActiveMagCount(), bullets->MagSize());
}

void BulletBarUIController::OnWeaponDeactivated(LiveWeaponRecord& record)
{
    const auto& bullets = record.BulletManager();
    if (!bullets)
        return;
    // From here on, a reload of the weapon that was put away can no longer move the bar.
    record.OnReloadStarted.RemoveAllOf(this);
    record.OnReloadFinished.RemoveAllOf(this);
    record.OnReloadTimeUpdated.RemoveAllOf(this);
    SetBulletImage(bullets->ActiveMagCount(), bullets->MagSize());
    // The bullet bar isn't turned back on here if a reload had hidden it; ShowBullets does that at
    // the next activation.
    reloadBar->Object().SetActive(false);
}

void BulletBarUIController::OnReloadStarted()
{
    // The popup is optional: without a fight screen the bar still changes to the reload.
    if (auto* screen = ServiceProvider::FindService<IInGameUIService>())
        screen->DisplayBottomPopup(reloadLocalizedString.Get());
    ShowReload();
    // Empties the bar, which still holds the value from the end of the last reload.
    reloadBar->value = 0;
}

void BulletBarUIController::OnReloadTimeUpdated(float remaining)
{
    // The event counts down and the bar fills up: with 0.25 remaining it stands at 0.75.
    reloadBar->value = 1 - remaining;
}

void BulletBarUIController::Handler(const void*, const OnSubMapStart&)
{
    // Undoes the hiding at the last exit or round end and drops a reload display left from before.
    // Whether the sprites show is still up to the weapon.
    HideBulletBar(false);
    ShowBullets();
}

void BulletBarUIController::Handler(const void*, const OnSubMapExit&)
{
    HideBulletBar(true);
}

void BulletBarUIController::Handler(const void*, const OnMapStartEventArgs&)
{
    // Hides the sprites and not the whole bar, so the next activation of a weapon with bullets can
    // bring them back by itself.
    ShowBulletBar(false);
}

void BulletBarUIController::Handler(const void*, const OnHubEnterEventArgs&)
{
    HideBulletBar(true);
}

void BulletBarUIController::Handler(const void*, const OnCombatTutorialMapStartEventArgs&)
{
    HideBulletBar(true);
}

void BulletBarUIController::Handler(const void*, const OnCombatTutorialChangedToAttackStateEventArgs&)
{
    // In the combat tutorial the bar is hidden from the map's start, appears with the attack state
    // and goes again shortly before the end.
    HideBulletBar(false);
}

void BulletBarUIController::Handler(const void*, const OnCombatTutorialAboutToFinishedEventArgs&)
{
    HideBulletBar(true);
}

} // namespace Tovak
