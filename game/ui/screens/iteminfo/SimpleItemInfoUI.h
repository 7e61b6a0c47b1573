#pragma once

#include "game/ui/screens/iteminfo/ItemInfoUI.h"

namespace Tovak {

// The panel of what is only counted, such as cards.
class SimpleItemInfoUI : public ItemInfoUI
{
public:
    void Describe(Engine::Fields& fields) override;
    void Init(WeaponSlotUI* targetUISlot, std::shared_ptr<Item> item, EquipAction EquipItem,
              UnequipAction UnequipItem, std::function<void()> OnSlotUpdated, Inventory& inventory,
              bool showEquipButtons) override;
    void InitSimple(std::shared_ptr<ItemData> itemData) override;

private:
    Engine::Ref<Engine::Label> quantityText;
};

} // namespace Tovak
