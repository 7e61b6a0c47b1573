/*
 * Declares a scene component that turns weapon and map events into the state of two bars, one for
 * bullets and one for reloading. Outside code hands it an inventory through IBulletBar; after that
 * it is driven by the weapons' own events and by the game-wide ones it subscribes to. The public
 * show and hide methods set visibility directly, and the handlers are built from them.
 */
#pragma once

#include "engine/scene/Component.h"
#include "engine/text/Localization.h"
#include "game/core/ISubscriber.h"
#include "game/core/events/ApplicationEvents.h"
#include "game/core/events/MapEvents.h"
#include "game/core/events/TutorialEvents.h"
#include "game/ui/screens/hud/IBulletBar.h"

namespace Engine {
class WorldBar;
}

namespace Tovak {

// Needed by reference alone in this header; the source file includes the full type.
class LiveWeaponRecord;

// The bullets that are left in the magazine, over the head of whoever carries the weapon; while it
// reloads, how far that is.
class BulletBarUIController : public Engine::Component,
                              public IBulletBar,
                              public ISubscriber<OnSubMapStart>,
                              public ISubscriber<OnSubMapExit>,
                              public ISubscriber<OnMapStartEventArgs>,
                              public ISubscriber<OnHubEnterEventArgs>,
                              public ISubscriber<OnCombatTutorialMapStartEventArgs>,
                              public ISubscriber<OnCombatTutorialChangedToAttackStateEventArgs>,
                              public ISubscriber<OnCombatTutorialAboutToFinishedEventArgs>
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnStart() override;

    void Init(Inventory& inventory) override;
    // Switches bulletSpritesParent, which follows the weapon in hand.
    void ShowBulletBar(bool show); // what it says
    // Switches parent, which follows the course of the map. Passing false allows the bar to be
    // seen but doesn't turn the sprites on.
    void HideBulletBar(bool hide); // the whole bar
    void ShowBullets();
    void ShowReload();
    // Accepts magazines of 3 or 5; for any other size it logs an error and keeps the old picture.
    void SetBulletImage(int magBulletCount, int magSize);

    // One overload for each ISubscriber base: a new event needs the base, the overload and a
    // subscription in OnStart.
    void Handler(const void* sender, const OnSubMapStart& e) override;
    void Handler(const void* sender, const OnSubMapExit& e) override;
    void Handler(const void* sender, const OnMapStartEventArgs& e) override;
    void Handler(const void* sender, const OnHubEnterEventArgs& e) override;
    void Handler(const void* sender, const OnCombatTutorialMapStartEventArgs& e) override;
    void Handler(const void* sender, const OnCombatTutorialChangedToAttackStateEventArgs& e) override;
    void Handler(const void* sender, const OnCombatTutorialAboutToFinishedEventArgs& e) override;

private:
    void OnWeaponActivated(LiveWeaponRecord& record);
    void OnWeaponDeactivated(LiveWeaponRecord& record);
    void OnReloadStarted();
    void OnReloadTimeUpdated(float remaining); // the share that is left

    // Set from content through Describe and used without null tests, so all of them have to be
    // assigned.
    Engine::Ref<Engine::SceneObject> parent, bulletSpritesParent;
    Engine::Ref<Engine::WorldBar> bulletBar, reloadBar;
    Engine::LocalizedText reloadLocalizedString;
};

} // namespace Tovak
