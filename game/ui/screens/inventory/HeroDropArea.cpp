#include "engine/content/Fields.h"
#include "game/ui/screens/inventory/InventoryUIController.h"
#include "game/ui/screens/inventory/WeaponSlotUI.h"

namespace Tovak {

namespace {

// The hero's picture: what is dropped on him he puts on, wherever there is room for it.
class HeroDropArea : public Engine::Component, public Engine::DropHandler
{
public:
    void Describe(Engine::Fields& f) override { f("inventoryUIController", inventoryUIController); }
    void OnDrop(Engine::PointerEvent& event) override
    {
        WeaponSlotUI* source = WeaponSlotUI::LiftedBy(event);
        if (source && !source->IsEquippedSlotUI())
            inventoryUIController->EquipItem(source->ShownItem(), nullptr, nullptr);
    }

private:
    Engine::Ref<InventoryUIController> inventoryUIController;
};

const Engine::RegisterComponent<HeroDropArea> registration("HeroDropArea");

} // namespace

} // namespace Tovak
