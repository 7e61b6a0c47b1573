#pragma once

#include "game/core/IService.h"

#include <functional>
#include <memory>

namespace Tovak {

class Inventory;
class Item;
class ItemData;
class WeaponSlotUI;

// The pop-up that tells about one item.
class IItemInfoService : public IService
{
public:
    // An item that the player owns, with what he may do about it.
    virtual void Init(WeaponSlotUI* targetUISlot, std::shared_ptr<Item> item,
                      std::function<void(std::shared_ptr<Item>, WeaponSlotUI*)> EquipWeapon,
                      std::function<void(std::shared_ptr<Item>)> UnequipWeapon,
                      std::function<void()> OnSlotUpdated, Inventory& inventory, bool showEquipButtons) = 0;
    virtual void Init(std::shared_ptr<ItemData> itemData) = 0; // a preview
};

} // namespace Tovak
