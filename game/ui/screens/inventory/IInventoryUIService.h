#pragma once

#include "game/core/IService.h"

#include <cstdint>

namespace Tovak {

class EquipedEquipableSlot;
class EquipedWeaponSlot;
class IUIScreenController;
class Inventory;
class InventorySlot;
class WeaponSlotUI;

// The screen on which the player sorts, wears and improves what he owns.
class IInventoryUIService : public IService
{
public:
    virtual IUIScreenController& GetController() = 0;
    virtual void Init(Inventory& inventory) = 0; // shows this one from now on
    virtual void SlotHasBeenAdded(InventorySlot& slot) = 0;
    virtual void SlotHasBeenRemoved(InventorySlot& slot) = 0;
    virtual void WeaponHasBeenEquiped(EquipedWeaponSlot& slot) = 0;
    virtual void EquipableHasBeenEquiped(EquipedEquipableSlot& slot) = 0;
    virtual WeaponSlotUI* GetSlotWithItem(uint16_t itemGUID) = 0; // or none
    virtual void SetScrollViewTop() = 0;
};

} // namespace Tovak
