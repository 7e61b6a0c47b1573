#pragma once

#include "engine/scene/Event.h"
#include "game/core/badges/INotifier.h"
#include "game/items/SlotType.h"

#include <memory>

namespace Engine {
class Sprite;
}

namespace Tovak {

class Item;

// Holds one owned item: an entry of an inventory's list, or a place where the item is worn. Changes of
// the item reach its listeners through the slot. Hold it in a shared pointer while you empty it: the
// inventory lets go of emptied entries.
class InventorySlot : public Engine::Trackable,
                      public INotifier,
                      public std::enable_shared_from_this<InventorySlot>
{
public:
    ~InventorySlot() override;

    std::shared_ptr<Tovak::Item> Item;
    bool starred = false; // the player's own mark

    // An item has entered (true) or leaves.
    Engine::Event<InventorySlot&, Tovak::Item*, bool> OnOccupied;
    Engine::Event<> OnModified; // the item's quantity or level, or a mark of the player's

    Tovak::SlotType SlotType() const; // EMPTY without an item
    std::shared_ptr<Engine::Sprite> GetSlotSprite() const;

    // The new-item badge.
    void EnableNotification();
    NotificationType Type() const override { return NotificationType::INVENTORY; }
    bool HasNotification() const override { return hasNotification; }
    void ConsumeNotification() override;

    virtual void EquipItem(std::shared_ptr<Tovak::Item> item);
    virtual void UnequipItem();
    virtual void OnItemDestroyed() {} // for slots that keep something of it

protected:
    explicit InventorySlot(Tovak::SlotType kind) : kind(kind) {}

    // The item as what the slot takes; another kind raises.
    template <class Kind> static std::shared_ptr<Kind> As(const std::shared_ptr<Tovak::Item>& item)
    {
        auto fitting = std::dynamic_pointer_cast<Kind>(item);
        if (item && !fitting)
            RaiseMisfit(*item);
        return fitting;
    }

private:
    [[noreturn]] static void RaiseMisfit(const Tovak::Item& item);
    void OnItemQuantityChanged(int quantity, bool removeItem);
    void OnItemModified() { OnModified(); }

    const Tovak::SlotType kind;
    bool hasNotification = false;
};

} // namespace Tovak
