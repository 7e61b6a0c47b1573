#include "game/ui/screens/inventory/IInventoryUIService.h"
#include "game/ui/screens/later/LaterUIController.h"

namespace Tovak {

namespace {

// The inventory screen. It shows no slots yet, so there is nothing to refresh.
class InventoryUIController : public LaterUIController, public IInventoryUIService
{
public:
    IUIScreenController& GetController() override { return *this; }
    void Init(Inventory& /*inventory*/) override {}
    void SlotHasBeenAdded(InventorySlot& /*slot*/) override {}
    void SlotHasBeenRemoved(InventorySlot& /*slot*/) override {}
    void WeaponHasBeenEquiped(EquipedWeaponSlot& /*slot*/) override {}
    void EquipableHasBeenEquiped(EquipedEquipableSlot& /*slot*/) override {}
    WeaponSlotUI* GetSlotWithItem(uint16_t /*itemGUID*/) override { return nullptr; }
    void SetScrollViewTop() override {}
};

const Engine::RegisterComponent<InventoryUIController> registration("InventoryUIController");

} // namespace

} // namespace Tovak
