// What the character wears, and the bonus of it.

#include "game/items/inventory/Inventory.h"

#include "engine/content/EnumNames.h"
#include "engine/log/Log.h"
#include "game/core/ServiceProvider.h"
#include "game/items/IItemsService.h"
#include "game/items/bonuses/IBonusManager.h"
#include "game/items/data/EquipableData.h"
#include "game/items/data/HeroData.h"
#include "game/items/data/SkinData.h"
#include "game/items/data/SkinDataDatabase.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/EquipedEquipableSlot.h"
#include "game/items/inventory/EquipedSkillSlot.h"
#include "game/items/inventory/EquipedSkinSlot.h"
#include "game/items/inventory/EquipedWeaponSlot.h"
#include "game/items/inventory/HeroEquippedSlot.h"
#include "game/items/owned/Equipable.h"
#include "game/items/owned/Hero.h"
#include "game/items/owned/Skin.h"
#include "game/items/owned/Weapon.h"
#include "game/items/skills/Skill.h"

#include <algorithm>

namespace Tovak {

// Takes the first slot whose AllowedType is NONE, without asking whether it is empty.
// MakeEquipSlots gives slot 0 the type UNARMED and the others NONE, so the unarmed slot is passed
// over.
std::shared_ptr<EquipedWeaponSlot> Inventory::EquipWeaponToSlot(std::shared_ptr<Weapon> weapon)
{
    for (const auto& slot : equipedWeaponSlots)
        if (slot->AllowedType == WeaponSubType::NONE) {
            // The weapon is moved only right before returning, so the message after the loop can
            // still read it.
            slot->EquipItem(std::move(weapon));
            return slot;
        }
    Engine::Log::Info("Could not find Equiped Slot of subtype -> " +
                      std::string(Engine::NameOf(weapon->WeaponData->SubType)));
    return nullptr;
}

void Inventory::EquipWeaponToSlot(std::shared_ptr<Weapon> weapon, int index)
{
    if (IsWeaponSlotIndex(index))
        equipedWeaponSlots[static_cast<size_t>(index)]->EquipItem(std::move(weapon));
}

// The Weapon is made only once the index has passed, so a bad index costs no more than the log
// entry.
void Inventory::EquipWeaponToSlot(std::shared_ptr<WeaponData> weaponData, int level, int index)
{
    if (IsWeaponSlotIndex(index))
        equipedWeaponSlots[static_cast<size_t>(index)]->EquipItem(
            std::make_shared<Weapon>(std::move(weaponData), level));
}

// Shared by the equip methods and by SetActiveWeapon. With four slots, 0 to 3 pass, while -1 and 4
// are logged and refused.
bool Inventory::IsWeaponSlotIndex(int index) const
{
    if (index >= 0 && index < static_cast<int>(equipedWeaponSlots.size()))
        return true;
    Engine::Log::Error("Attempting to equip weapon to invalid slot index " + std::to_string(index));
    return false;
}

EquipedEquipableSlot& Inventory::EquipableSlotOf(EquipableType type)
{
    // The lookup adds an empty pointer for a type that has no slot yet, and the next step fills
    // it, so the reference returned is to a real slot. MakeEquipSlots clears this map, so don't
    // keep the reference across it.
    auto& slot = equipedEquipableSlots[type];
    if (!slot)
        slot = std::make_shared<EquipedEquipableSlot>(type);
    return *slot;
}

void Inventory::EquipEquipable(std::shared_ptr<Equipable> equipable)
{
    if (!equipable)
        return;
    // The item's type alone chooses the slot, so one item of each type can be worn.
    // RefreshStatsValues is empty in this class and is there for replacements.
    EquipableSlotOf(equipable->EquipableData->EquipableType).EquipItem(equipable);
    RefreshStatsValues();
}

void Inventory::UnequipEquipable(std::shared_ptr<Equipable> equipable)
{
    if (!equipable)
        return;
    EquipableSlotOf(equipable->EquipableData->EquipableType).UnequipItem();
    RefreshStatsValues();
}

void Inventory::EquipSkill(std::shared_ptr<Skill> skill, int slotIndex)
{
    const auto isFree = [](const auto& slot) { return !slot->skill; };
    // -1 looks for the first free slot, while a valid index takes that slot even if a skill is in
    // it. Both an index out of range and a full set end at end(), and then nothing happens: with
    // two slots, index 2 is ignored.
    const auto slot = slotIndex == -1
                          ? std::find_if(equipedSkillSlots.begin(), equipedSkillSlots.end(), isFree)
                      : slotIndex >= 0 && slotIndex < static_cast<int>(equipedSkillSlots.size())
                          ? equipedSkillSlots.begin() + slotIndex
                          : equipedSkillSlots.end();
    if (slot != equipedSkillSlots.end())
        (*slot)->EquipItem(std::move(skill));
}

void Inventory::EquipSkin(std::shared_ptr<Skin> skin)
{
    if (!skin)
        return;
    const auto& hero = heroEquippedSlot->hero;
    // Without a hero, any skin is accepted. A refused one leaves the worn skin as it is.
    if (hero && !skin->SkinData->IsHeroCompatible(hero->ItemData->guid))
        return;
    // Removed before it is added, so that putting on a skin already worn, as OnAfterEquipHero
    // does, doesn't leave two handlers that both refresh on one reroll.
    skin->OnBonusReroll.Remove(this, &Inventory::RefreshStatsValues);
    skin->OnBonusReroll.Add(this, &Inventory::RefreshStatsValues);
    // The part must have a slot already, as the pointer isn't tested: Init has to run before any
    // skin is put on.
    equipedSkinSlots[skin->SkinData->SkinPart]->EquipItem(skin);
    RefreshStatsValues();
}

void Inventory::UnequipSkin(std::shared_ptr<Skin> skin)
{
    if (!skin)
        return;
    equipedSkinSlots[skin->SkinData->SkinPart]->UnequipItem();
    skin->OnBonusReroll.Remove(this, &Inventory::RefreshStatsValues);
    RefreshStatsValues();
}

void Inventory::UnequipHero()
{
    // Compared by guid, so a different Hero object with the default's data counts as the default
    // too, and the skins aren't gone through for nothing.
    if (heroEquippedSlot->hero && heroEquippedSlot->hero->ItemData->guid == defaultHero->guid)
        return;
    heroEquippedSlot->EquipItem(defaultHeroItem);
    OnAfterEquipHero();
}

// Skins may look different on this hero, or not fit at all.
void Inventory::OnAfterEquipHero()
{
    const auto& hero = heroEquippedSlot->hero;
    for (const auto& [part, slot] : equipedSkinSlots) {
        // A copy, because both calls below change the slot while the skin is still in use.
        const std::shared_ptr<Skin> skin = slot->skin;
        if (!skin)
            continue;
        // A fitting skin is put on again through EquipSkin, so that its slot is set up for the new
        // hero. One that doesn't fit is taken off. With no hero, all worn skins are kept.
        if (!hero || skin->SkinData->IsHeroCompatible(hero->ItemData->guid))
            EquipSkin(skin);
        else
            UnequipSkin(skin);
    }
}

// Adds up the worn equipables at their levels, the worn skins and the hero. Owned items that
// aren't worn add nothing.
BonusContainer Inventory::GetBonus() const
{
    BonusContainer bonus;
    const auto& items = Service<IItemsService>();
    for (const auto& [type, slot] : equipedEquipableSlots)
        if (slot->equipable)
            bonus += slot->equipable->EquipableData->GetBonus(slot->equipable->Level, items);
    int count = 0;
    // Asked before the loop, because each skin's own bonus depends on whether the whole set is
    // worn.
    const bool isSet = IsSkinSet(count);
    for (const auto& [part, slot] : equipedSkinSlots)
        if (slot->skin)
            bonus += slot->skin->GetBonus(isSet);
    if (heroEquippedSlot->hero)
        bonus += heroEquippedSlot->hero->GetBonus();
    return bonus;
}

// Hands over the full sum, not a difference. The equip methods here don't call this directly; they
// call RefreshStatsValues.
void Inventory::SetInventoryBonuses()
{
    const BonusContainer bonus = GetBonus();
    if (auto* bonusManager = Find<IBonusManager>())
        bonusManager->SetBonus(BonusSource::INVENTORY, bonus);
}

// The first worn skin in the map's order names the set and counts as 1. Each further one counts if
// it has the same set name or HasSpecialBonus. Two skins of one set give 2; if the second is of
// another set and has no special bonus, the count stays 1. The set is complete when the count
// equals skinSetPartsCount.
bool Inventory::IsSkinSet(int& count) const
{
    std::string setName;
    count = 0;
    for (const auto& [part, slot] : equipedSkinSlots) {
        if (!slot->skin)
            continue;
        const SkinData& data = *slot->skin->SkinData;
        if (setName.empty()) {
            setName = data.SkinSetName;
            ++count;
        } else if (data.SkinSetName == setName || data.HasSpecialBonus)
            ++count;
    }
    return count == Service<IItemsService>().SkinsDB().skinSetPartsCount;
}

bool Inventory::IsSkinSet(const SkinData& skin, int& equippedPartsCount) const
{
    // One worn skin of the asked set is enough to pass the question on to the other overload. If
    // there is none, the count is 0.
    for (const auto& [part, slot] : equipedSkinSlots)
        if (slot->skin && slot->skin->SkinData->SkinSetName == skin.SkinSetName)
            return IsSkinSet(equippedPartsCount);
    equippedPartsCount = 0;
    return false;
}

bool Inventory::IsItemEquiped(const Item* item) const
{
    if (!item)
        return false;
    const auto holdsIt = [item](const InventorySlot& slot) {
        // Equal guids are enough, so another copy of a worn item also counts as equipped.
        return slot.Item && slot.Item->ItemData->guid == item->ItemData->guid;
    };
    const auto isIn = [&holdsIt](const auto& slots) {
        return std::any_of(slots.begin(), slots.end(),
                           [&holdsIt](const auto& slot) { return holdsIt(*slot); });
    };
    // The maps need a version of their own, as their elements are pairs with the slot in second.
    const auto isInMap = [&holdsIt](const auto& slots) {
        return std::any_of(slots.begin(), slots.end(),
                           [&holdsIt](const auto& entry) { return holdsIt(*entry.second); });
    };
    switch (item->ItemType) {
    case Tovak::SlotType::WEAPON:
        return isIn(equipedWeaponSlots);
    case Tovak::SlotType::SKILL:
        return isIn(equipedSkillSlots);
    case Tovak::SlotType::EQUIPABLE:
        return isInMap(equipedEquipableSlots);
    case Tovak::SlotType::SKIN:
        return isInMap(equipedSkinSlots);
    default: // heroes don't tell their kind
        // The cast finds out whether the item is a Hero, so other kinds that end up here, such as
        // currency, give false.
        return dynamic_cast<const Hero*>(item) && holdsIt(*heroEquippedSlot);
    }
}

Engine::SceneObject* Inventory::GetEquippedHat() const
{
    // at() throws if there is no HAT slot, so this may be called only after MakeEquipSlots.
    const auto& slot = equipedSkinSlots.at(SkinPart::HAT);
    return slot->skin ? slot->HatObject.Get() : nullptr;
}

} // namespace Tovak
