/*
 * Picks one of five panels by the kind of the item's data, hides the other four and hands the
 * request on. Both Init methods go through Choose, which asks PanelFor for the panel; an owned
 * item then reaches the panel's Init with its callbacks, and bare data reaches InitSimple. Because
 * the choice goes by the data's type, the panels can cast the data to their own kind.
 */
#include "game/ui/screens/iteminfo/ItemInfosUIManager.h"

#include "engine/content/Fields.h"
#include "game/items/data/EquipableData.h"
#include "game/items/data/SkinData.h"
#include "game/items/data/WeaponData.h"
#include "game/items/owned/Item.h"
#include "game/items/skills/SkillData.h"
#include "game/ui/screens/iteminfo/EquipableInfoUI.h"
#include "game/ui/screens/iteminfo/SimpleItemInfoUI.h"
#include "game/ui/screens/iteminfo/SkillInfoUI.h"
#include "game/ui/screens/iteminfo/SkinInfoUI.h"
#include "game/ui/screens/iteminfo/WeaponInfoUI.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<ItemInfosUIManager> registration("ItemInfosUIManager");
}

void ItemInfosUIManager::Describe(Engine::Fields& f)
{
    f("weaponInfo", weaponInfo)("equipableInfo", equipableInfo)("skinInfo", skinInfo);
    f("skillInfo", skillInfo)("simpleInfo", simpleInfo);
}

void ItemInfosUIManager::Init(WeaponSlotUI* targetUISlot, std::shared_ptr<Item> item,
                              std::function<void(std::shared_ptr<Item>, WeaponSlotUI*)> EquipWeapon,
                              std::function<void(std::shared_ptr<Item>)> UnequipWeapon,
                              std::function<void()> OnSlotUpdated, Inventory& inventory,
                              bool showEquipButtons)
{
    Choose(*item->ItemData)
        .Init(targetUISlot, item, std::move(EquipWeapon), std::move(UnequipWeapon), std::move(OnSlotUpdated),
              inventory, showEquipButtons);
}

void ItemInfosUIManager::Init(std::shared_ptr<ItemData> itemData)
{
    Choose(*itemData).InitSimple(itemData);
}

// Two fingers may tap two things in one frame.
ItemInfoUI& ItemInfosUIManager::Choose(const ItemData& itemData)
{
    ItemInfoUI& chosen = PanelFor(itemData);
    // The others are hidden before the chosen one opens. Every opening touches all five panels, so
    // each reference must be set.
    for (ItemInfoUI* panel : std::initializer_list<ItemInfoUI*>{
             weaponInfo.Get(), equipableInfo.Get(), skinInfo.Get(), skillInfo.Get(), simpleInfo.Get()})
        if (panel != &chosen)
            panel->Hide();
    return chosen;
}

ItemInfoUI& ItemInfosUIManager::PanelFor(const ItemData& itemData) const
{
    // The first match wins: if one of these kinds ever derives from another, the derived one must
    // be tested first. What matches none falls to the simple panel.
    if (dynamic_cast<const WeaponData*>(&itemData))
        return *weaponInfo;
    if (dynamic_cast<const EquipableData*>(&itemData))
        return *equipableInfo;
    if (dynamic_cast<const SkinData*>(&itemData))
        return *skinInfo;
    if (dynamic_cast<const SkillData*>(&itemData))
        return *skillInfo;
    return *simpleInfo;
}

} // namespace Tovak
