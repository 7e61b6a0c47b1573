/*
 * Draws one container slot and keeps it current through events. Init ties the component to a slot,
 * whose equip and clear events choose between the container view and the empty view. Follow moves
 * the timer and unlock subscriptions to the container now held in shown, and ShowState picks the
 * text for its stage. A click consumes the container's notification and opens its pop-up.
 */
#include "game/ui/screens/containers/ContainerSlotUI.h"

#include "engine/content/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/ServiceProvider.h"
#include "game/items/containers/Container.h"
#include "game/items/containers/ContainerSlot.h"
#include "game/ui/framework/Show.h"
#include "game/ui/framework/badges/NotificationIconUI.h"
#include "game/ui/screens/containers/ContainerTime.h"
#include "game/ui/screens/containers/IContainersUIService.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<ContainerSlotUI> registration("ContainerSlotUI");
}

void ContainerSlotUI::Describe(Engine::Fields& f)
{
    f("containerImage", containerImage)("timerText", timerText)("emptySlotText", emptySlotText);
    f("slotButton", slotButton)("notificationIcon", notificationIcon);
    f("timerLocalizedString", timerLocalizedString)("openLocalizedString", openLocalizedString);
    f("startLocalizedString", startLocalizedString)("readyMark", readyMark);
}

void ContainerSlotUI::OnCreated()
{
    slotButton->Clicked.Add(this, &ContainerSlotUI::OnSlotButtonHandler);
}

void ContainerSlotUI::OnEnabled()
{
    // Until a container is followed there is nothing to redraw; after that the text is brought up
    // to date whenever the component is enabled.
    if (shown)
        ShowState();
}

void ContainerSlotUI::Init(std::shared_ptr<ContainerSlot> slot, int index)
{
    TargetSlot = std::move(slot);
    this->index = index;
    TargetSlot->OnContainerEquipped.Add(this, &ContainerSlotUI::OnContainerEquiped);
    TargetSlot->OnSlotCleared.Add(this, &ContainerSlotUI::OnContainerRemoved);
    // The empty view is the starting point; a slot that is already filled is then handled as if
    // its container had just been equipped.
    ShowEmpty();
    if (!TargetSlot->IsEmpty())
        OnContainerEquiped(TargetSlot->EquipedContainer);
}

void ContainerSlotUI::OnSlotButtonHandler()
{
    EnableNotification(false);
    if (!TargetSlot || TargetSlot->IsEmpty())
        return;
    const std::shared_ptr<Container> container = TargetSlot->EquipedContainer;
    container->ConsumeNotification();
    Service<IContainersUIService>().GetContainerPopUp().Init(container, true);
}

void ContainerSlotUI::OnContainerEquiped(std::shared_ptr<Container> container)
{
    Follow(container);
    timerText->Object().SetActive(true);
    // ShowState only turns the mark on, so it has to be cleared before, or a new container could
    // inherit the mark of the last one.
    Show(readyMark, false);
    ShowState();
    containerImage->SetSprite(container->Sprite);
    containerImage->Object().SetActive(true);
    emptySlotText->SetActive(false);
    EnableNotification(container->HasNotification());
}

void ContainerSlotUI::OnContainerRemoved()
{
    Follow(nullptr);
    ShowEmpty();
}

void ContainerSlotUI::Follow(std::shared_ptr<Container> container)
{
    // The old container may live on elsewhere, so its handlers go first; otherwise its timer could
    // keep writing into this slot's text.
    if (shown) {
        shown->OnTimerUpdated.RemoveAllOf(this);
        shown->OnUnlocked.RemoveAllOf(this);
        shown->OnTimerStarted.RemoveAllOf(this);
    }
    shown = std::move(container);
    if (!shown)
        return;
    shown->OnTimerUpdated.Add(this, &ContainerSlotUI::OnTimerUpdated);
    shown->OnUnlocked.Add(this, &ContainerSlotUI::OnContainerUnlocked);
    shown->OnTimerStarted.Add(this, &ContainerSlotUI::OnTimerStarted);
}

void ContainerSlotUI::ShowState()
{
    // Unlocked is tested before started, so a finished container gets the open text even if it
    // also counts as started.
    if (shown->IsUnlocked())
        OnContainerUnlocked();
    else if (shown->HasStarted())
        OnTimerStarted();
    else
        timerText->SetText(startLocalizedString);
}

void ContainerSlotUI::ShowEmpty()
{
    emptySlotText->SetActive(true);
    timerText->Object().SetActive(false);
    containerImage->Object().SetActive(false);
    EnableNotification(false);
    Show(readyMark, false);
}

void ContainerSlotUI::OnTimerUpdated(TimeSpan remainingTime)
{
    // HoursAndMinutes turns 90 minutes into 1 and 30, and a negative time into 0 and 0.
    timerText->SetText(timerLocalizedString, HoursAndMinutes(remainingTime));
}

void ContainerSlotUI::OnContainerUnlocked()
{
    timerText->SetText(openLocalizedString);
    Show(readyMark, true);
}

void ContainerSlotUI::OnTimerStarted()
{
    OnTimerUpdated(shown->RemainingTime());
}

void ContainerSlotUI::EnableNotification(bool state)
{
    notificationIcon->Enable(state);
}

} // namespace Tovak
