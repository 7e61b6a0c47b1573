#pragma once

#include "game/items/data/EquipedItemType.h"
#include "game/ui/screens/inventory/WeaponSlotUI.h"

namespace Tovak {

// Holds an item for the conversion, without taking it out of the inventory.
class ConversionSlot : public WeaponSlotUI, public Engine::DropHandler
{
public:
    void Describe(Engine::Fields& fields) override;
    void Init(std::shared_ptr<InventorySlot> targetSlot, SlotContext context) override;
    void Refresh() override;

    void Equip(std::shared_ptr<Item> item);    // nothing for one that doesn't belong here
    void Unequip();                            // takes any kind again
    void SetAllowedType(EquipedItemType type); // NONE: any
    void SetAvailable(bool available);
    void SetQuantityText(const std::string& text);

    Engine::Event<> OnChanged; // it holds another item, or none

    void OnEndDrag(Engine::PointerEvent& event) override;
    void OnDrop(Engine::PointerEvent& event) override;

protected:
    void ShowInfo() override {}

private:
    bool Accepts(const Item& item) const;

    Engine::Ref<Engine::Label> quantityText; // or none
    float dragDistanceToUnequip = 75;        // pixels
    bool disallowEquipedItems = false;
    EquipedItemType allowedType = EquipedItemType::NONE;
    bool isAvailable = true;
};

} // namespace Tovak
