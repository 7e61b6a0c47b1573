#pragma once

#include "game/items/data/EquipedItemType.h"
#include "game/ui/screens/inventory/WeaponSlotUI.h"

namespace Tovak {

// A place where the hero or his dog wears an item. Fitting items are dropped here, and dragging one
// out takes it off.
class EquipedItemSlotUI : public WeaponSlotUI, public Engine::DropHandler
{
public:
    void Describe(Engine::Fields& fields) override;
    void Init(std::shared_ptr<InventorySlot> targetSlot, SlotContext context) override;
    void Refresh() override;
    bool IsEquippedSlotUI() const override { return true; }

    EquipedItemType AllowedType() const { return allowedType; }
    void Equip(std::shared_ptr<Item> item);
    void Unequip();

    void OnPointerDown(Engine::PointerEvent& event) override;
    void OnEndDrag(Engine::PointerEvent& event) override;
    void OnDrop(Engine::PointerEvent& event) override;

private:
    bool Accepts(const InventorySlot& lifted) const;
    void OnCarried(const InventorySlot* lifted); // shows whether it fits

    EquipedItemType allowedType = EquipedItemType::WEAPON; // any quality
    float dragDistanceToUnequip = 75;                      // pixels
    Engine::Ref<Engine::SceneObject> emptyPicture, highlight;
    uint16_t itemGUID = 0; // when the latest gesture began
};

} // namespace Tovak
