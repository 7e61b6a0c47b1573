// How a finger uses an item's widget: a tap, a lift or a scroll.

#include "engine/feedback/FeedbackSequence.h"
#include "engine/log/Log.h"
#include "engine/scene/World.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/ScrollView.h"
#include "game/core/ServiceProvider.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/owned/CurrencyItem.h"
#include "game/ui/framework/Show.h"
#include "game/ui/screens/inventory/DragWeaponSlotUI.h"
#include "game/ui/screens/inventory/IItemInfoService.h"
#include "game/ui/screens/inventory/WeaponSlotUI.h"

namespace Tovak {

using namespace Engine;

WeaponSlotUI* WeaponSlotUI::LiftedBy(const PointerEvent& event)
{
    // Relies on hasLifted rather than isDrag: PutDown clears isDrag as the finger goes up, while
    // hasLifted stays until the next press, a change of entry or disabling. A receiver that asks
    // after the release still finds the source.
    auto* source = event.dragged ? event.dragged->Find<WeaponSlotUI>() : nullptr;
    return source && source->hasLifted && source->ShownItem() ? source : nullptr;
}

void WeaponSlotUI::OnPointerDown(PointerEvent& event)
{
    // Ends whatever an earlier press has left, so each press starts with clear flags.
    PutDown();
    hasLifted = false;
    if (targetSlot && targetSlot->HasNotification())
        targetSlot->ConsumeNotification();
    const std::shared_ptr<Item> item = ShownItem();
    // What is only counted is never lifted. The routine outlives this call, so it gets what Keep
    // returns and not the reference.
    if (item && CanBeTouched() && !dynamic_cast<const CurrencyItem*>(item.get()))
        pointerPressedCoroutine = StartRoutine(PointerPressedRoutine(event.Keep()));
}

Routine WeaponSlotUI::PointerPressedRoutine(std::shared_ptr<PointerEvent> finger)
{
    // The frame of the press counts too: with a threshold of 0.25 and frames of 0.1, the item
    // lifts after three waits.
    for (float dragTimer = 0; dragTimer < dragTimeThreshold;) {
        dragTimer += GetWorld().GetTime().Delta();
        co_await NextFrame();
    }
    if (!targetSlot || !context.weaponSlotGhost)
        co_return;
    if (context.weaponSlotGhost->Object().IsActive()) { // another finger carries something
        // Marked as a scroll so that the release does not count as a tap.
        isScroll = true;
        co_return;
    }
    isDrag = hasLifted = true;
    isScroll = false;
    context.weaponSlotGhost->OnDragStart(*targetSlot);
    context.weaponSlotGhost->OnDrag(finger->position);
    Play(context.OnDragFeedbacks);
    Show(slotImage, false);
    Show(graySlotImage, true);
}

// Not while the screen leaves, either.
bool WeaponSlotUI::CanBeTouched() const
{
    return !isNotInteractable && CanvasGroup::AllowInteraction(Object());
}

void WeaponSlotUI::OnPointerUp(PointerEvent& event)
{
    // Worked out before PutDown, which clears both flags.
    const bool isTap = !isDrag && !isScroll && !event.isCancelled && CanBeTouched();
    if (isDrag && !IsEquippedSlotUI())
        Play(context.OnDropFeedbacks);
    // Also stops the waiting routine, which could otherwise lift the item behind the info panel.
    PutDown();
    if (isTap && ShownItem())
        ShowInfo();
}

void WeaponSlotUI::PutDown()
{
    pointerPressedCoroutine.Stop();
    isScroll = false;
    // The ghost is shared by the widgets of the screen, so only the one that is dragging may end
    // it. Anyone else may call this at any time without disturbing another finger's item.
    if (!std::exchange(isDrag, false))
        return;
    if (context.weaponSlotGhost)
        context.weaponSlotGhost->OnDragEnded();
    Show(slotImage, true);
    Show(graySlotImage, false);
}

void WeaponSlotUI::ShowInfo()
{
    if (dynamic_cast<const CurrencyItem*>(ShownItem().get()))
        Log::Info("Show INFO CURRENCY");
    std::function<void(std::shared_ptr<Item>, WeaponSlotUI*)> equip;
    // A worn item gets an empty function. The lambda copies EquipItem instead of holding the
    // widget, and passes no source, since the item comes from the grid and leaves no place.
    if (!IsEquippedSlotUI())
        equip = [EquipItem = context.EquipItem](std::shared_ptr<Item> item, WeaponSlotUI* target) {
            EquipItem(std::move(item), target, nullptr);
        };
    Service<IItemInfoService>().Init(this, ShownItem(), std::move(equip), context.UnequipItem,
                                     context.OnSlotUpdated, *context.inventory, showEquipButtons);
}

float WeaponSlotUI::DraggedWay(const PointerEvent& event) const
{
    return glm::distance(event.position, dragStartPosition);
}

void WeaponSlotUI::OnPotentialDrag(PointerEvent& event)
{
    if (context.scrollRect)
        context.scrollRect->OnPotentialDrag(event);
}

void WeaponSlotUI::OnBeginDrag(PointerEvent& event)
{
    dragStartPosition = event.position;
    if (context.scrollRect)
        context.scrollRect->OnBeginDrag(event);
}

void WeaponSlotUI::OnDrag(PointerEvent& event)
{
    // After a lift the finger moves the ghost and the list stays still. The ghost exists here, as
    // isDrag is set only once it has been checked.
    if (isDrag) {
        context.weaponSlotGhost->OnDrag(event.position);
        return;
    }
    // Moving far enough before the hold time is over makes this a scroll for the rest of the
    // touch. With a threshold of 20, going 12 across and 16 down is just enough.
    if (DraggedWay(event) >= dragDistanceThreshold) {
        pointerPressedCoroutine.Stop();
        isScroll = true;
    }
    if (context.scrollRect)
        context.scrollRect->OnDrag(event);
}

void WeaponSlotUI::OnEndDrag(PointerEvent& event)
{
    // Passed on even after a lift, because the scroll view was told of the beginning.
    if (context.scrollRect)
        context.scrollRect->OnEndDrag(event);
}

void WeaponSlotUI::OnScroll(PointerEvent& event)
{
    if (context.scrollRect && !isDrag)
        context.scrollRect->OnScroll(event);
}

} // namespace Tovak
