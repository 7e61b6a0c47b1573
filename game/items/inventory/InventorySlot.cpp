/*
 * Ties an item to its slot: putting one in subscribes to the item's events, and these go on as the
 * slot's own OnModified, or empty the slot when the item asks to be removed. Emptying it tells the
 * listeners, unsubscribes, and clears the badge.
 */
#include "game/items/inventory/InventorySlot.h"

#include "game/core/ServiceProvider.h"
#include "game/core/badges/INotificationService.h"
#include "game/items/data/ItemData.h"
#include "game/items/owned/Item.h"

#include <stdexcept>

namespace Tovak {

// FindService may give null, so a slot can outlive the notification service.
InventorySlot::~InventorySlot()
{
    if (!hasNotification)
        return;
    if (auto* notifications = ServiceProvider::FindService<INotificationService>())
        notifications->UnregisterNotification(*this);
}

Tovak::SlotType InventorySlot::SlotType() const
{
    return Item ? kind : Tovak::SlotType::EMPTY;
}

std::shared_ptr<Engine::Sprite> InventorySlot::GetSlotSprite() const
{
    return Item ? Item->GetSlotSprite() : nullptr;
}

void InventorySlot::EquipItem(std::shared_ptr<Tovak::Item> item)
{
    Item = std::move(item);
    if (!Item)
        return;
    Item->OnQuantityChanged.Add(this, &InventorySlot::OnItemQuantityChanged);
    Item->OnModified.Add(this, &InventorySlot::OnItemModified);
}

void InventorySlot::UnequipItem()
{
    // Raised while Item is still set, so listeners can look at what is leaving.
    OnOccupied(*this, Item.get(), false);
    if (Item) {
        Item->OnQuantityChanged.RemoveAllOf(this);
        Item->OnModified.RemoveAllOf(this);
    }
    Item.reset();
    if (hasNotification)
        ConsumeNotification();
}

void InventorySlot::OnItemQuantityChanged(int, bool removeItem)
{
    // Emptying makes the inventory erase its entry. This pointer keeps the slot alive until
    // UnequipItem has finished with its members.
    const auto alive = weak_from_this().lock();
    if (removeItem)
        UnequipItem();
    else
        OnModified();
}

void InventorySlot::EnableNotification()
{
    hasNotification = true;
    Service<INotificationService>().RegisterNotification(*this);
}

void InventorySlot::ConsumeNotification()
{
    hasNotification = false;
    Service<INotificationService>().UnregisterNotification(*this);
    OnModified();
}

void InventorySlot::RaiseMisfit(const Tovak::Item& item)
{
    throw std::invalid_argument("this slot is not for " + item.ItemData->Name());
}

} // namespace Tovak
