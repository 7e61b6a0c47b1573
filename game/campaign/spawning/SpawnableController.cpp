/*
 * Runs a pick-up's life: handed out, timed, then removed by the hero's touch, by its time running
 * out or by an event that ends the scene. Removal goes back to the pool where there is one.
 * Derived classes add their reward by extending OnPickUp.
 */
#include "game/campaign/spawning/SpawnableController.h"

#include "engine/audio/Sound.h"
#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "game/campaign/hero/DazuController.h"
#include "game/core/IEventAggregator.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/core/events/CombatEvents.h"
#include "game/ui/screens/hud/IInGameUIService.h"

using namespace Engine;

namespace Tovak {

namespace {

class DazuWeaponSpawnableController : public SpawnableController
{
};

const RegisterComponent<SpawnableController> registration("SpawnableController");
const RegisterComponent<DazuWeaponSpawnableController> weapon("DazuWeaponSpawnableController");

} // namespace

void SpawnableController::Describe(Fields& f)
{
    f("duration", duration)("floatingTextLocalized", floatingTextLocalized)("onPickUpClip", onPickUpClip);
}

void SpawnableController::OnCreated()
{
    auto& events = Service<IEventAggregator>();
    events.Subscribe<OnSubMapExit>(this);
    events.Subscribe<OnCombatTutorialAboutToFinishedEventArgs>(this);
}

void SpawnableController::OnRequested()
{
    // A reused object still holds the time of its last life and could otherwise vanish on its
    // first update.
    timer = 0;
    Object().SetActive(true);
}

void SpawnableController::OnUpdate()
{
    if (shouldLastForever)
        return;
    timer += GetWorld().GetTime().Delta();
    // With a duration of 15 it goes in the first update that takes the timer past 15.
    if (timer > duration)
        Remove();
}

void SpawnableController::OnTriggerEnter(Collider&)
{
    if (!Object().IsActive()) // two of the hero's colliders came at once
        return;
    // The reward comes after removal, so the component's fields and position must stay readable
    // until OnPickUp returns.
    Remove();
    OnPickUp();
}

void SpawnableController::OnPickUp()
{
    SceneObject* hero = Service<IMasterManagerService>().Dazu();
    if (auto* receiver = hero ? hero->Find<DazuController>() : nullptr)
        receiver->OnPickUp(GetTransform().Position(), floatingTextLocalized.Get(), onPickUpClip);
    Service<IEventAggregator>().Invoke(this, OnSpawnablePickedEventArgs());
    if (auto* screen = ServiceProvider::FindService<IInGameUIService>())
        screen->DisplayBottomPopup(floatingTextLocalized.Get());
}

void SpawnableController::Remove()
{
    // An object that never got Init belongs to no pool, so it is destroyed.
    if (ReleaseToPool)
        ReleaseToPool(*this);
    else
        Object().Destroy();
}

void SpawnableController::Handler(const void*, const OnSubMapExit&)
{
    // Resting objects stay subscribed and hear the event too; the test keeps them from being
    // released again.
    if (Object().IsActive())
        Remove();
}

void SpawnableController::Handler(const void*, const OnCombatTutorialAboutToFinishedEventArgs&)
{
    if (Object().IsActive())
        Remove();
}

} // namespace Tovak
