#pragma once

#include "engine/scene/Event.h"
#include "game/items/SlotType.h"
#include "game/items/data/EquipedItemType.h"

namespace Engine {
class Sprite;
}

namespace Tovak {

class ItemData;

// What a player holds of one item: how many copies, and at which level. Shared by the entry in the
// inventory and the slot that it is equipped in.
class Item : public Engine::Trackable, public std::enable_shared_from_this<Item>
{
public:
    Item(int level, std::shared_ptr<Tovak::ItemData> itemData);

    std::shared_ptr<Tovak::ItemData> ItemData;
    int Level; // the first is 0
    SlotType ItemType = SlotType::EMPTY;

    int Quantity() const { return quantity; }
    // After its own change a level-up calls this, which reports it.
    virtual void LevelUp(bool applyCost);
    virtual void UpdateQuantity(int amount, bool removeIfZero);
    virtual bool CanUpgrade() const { return false; } // whether one more level can be bought now
    virtual std::shared_ptr<Engine::Sprite> GetSlotSprite() const;
    virtual EquipedItemType GetSpecificType() const;

    Engine::Event<int, bool> OnQuantityChanged; // the new quantity, and whether the item goes
    Engine::Event<> OnModified;                 // whatever has to be saved

private:
    int quantity = 0;
};

} // namespace Tovak
