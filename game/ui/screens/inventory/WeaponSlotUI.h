#pragma once

#include "game/items/inventory/InventorySlot.h"
#include "game/ui/screens/inventory/BaseWeaponSlotUI.h"

namespace Tovak {

// A widget that shows an entry of the inventory, whatever kind of item is in it. An item's panel is
// opened from one and keeps it up to date.
class WeaponSlotUI : public BaseWeaponSlotUI
{
public:
    virtual void Refresh() = 0; // draws the entry anew
    virtual bool IsEquippedSlotUI() const { return false; }

    const std::shared_ptr<InventorySlot>& TargetSlot() const { return targetSlot; } // or none
    bool IsEquipped() const { return isEquipped; }
    bool IsStarred() const { return starred; }
    void ToggleStar()
    {
        starred = !starred;
        if (targetSlot)
            targetSlot->starred = starred;
    }

protected:
    std::shared_ptr<InventorySlot> targetSlot;
    bool isEquipped = false;
    bool starred = false;
};

} // namespace Tovak
