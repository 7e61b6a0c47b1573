/*
 * Declares the component behind the item info service, which holds one reference for each kind of
 * panel and sends both forms of Init to the fitting one.
 */
#pragma once

#include "engine/scene/Component.h"
#include "game/ui/screens/inventory/IItemInfoService.h"

namespace Tovak {

// Names are enough for the references below; the .cpp includes the full classes, which it needs to
// treat the panels as ItemInfoUI.
class EquipableInfoUI;
class ItemInfoUI;
class SimpleItemInfoUI;
class SkillInfoUI;
class SkinInfoUI;
class WeaponInfoUI;

// Opens the panel that fits an item's kind.
class ItemInfosUIManager : public Engine::Component, public IItemInfoService
{
public:
    void Describe(Engine::Fields& fields) override;

    void Init(WeaponSlotUI* targetUISlot, std::shared_ptr<Item> item,
              std::function<void(std::shared_ptr<Item>, WeaponSlotUI*)> EquipWeapon,
              std::function<void(std::shared_ptr<Item>)> UnequipWeapon, std::function<void()> OnSlotUpdated,
              Inventory& inventory, bool showEquipButtons) override;
    // The preview form, for data with no owned item behind it.
    void Init(std::shared_ptr<ItemData> itemData) override;

private:
    ItemInfoUI& PanelFor(const ItemData& itemData) const;
    ItemInfoUI& Choose(const ItemData& itemData); // hides the others

    Engine::Ref<WeaponInfoUI> weaponInfo;
    Engine::Ref<EquipableInfoUI> equipableInfo;
    Engine::Ref<SkinInfoUI> skinInfo;
    Engine::Ref<SkillInfoUI> skillInfo;
    Engine::Ref<SimpleItemInfoUI> simpleInfo;
};

} // namespace Tovak
