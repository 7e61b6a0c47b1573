#include "game/multiplayer/avatar/weapons/Loadout.h"

#include "game/core/ServiceProvider.h"
#include "game/items/IItemsService.h"
#include "game/items/data/EquipableData.h"
#include "game/items/data/EquipableDataDatabase.h"
#include "game/items/data/HeroData.h"
#include "game/items/data/ItemProgressionConfig.h"
#include "game/items/data/SkinBonusData.h"
#include "game/items/data/SkinData.h"
#include "game/items/data/SkinDataDatabase.h"
#include "game/items/data/WeaponData.h"
#include "game/items/data/WeaponDataDatabase.h"
#include "game/items/inventory/EquipedEquipableSlot.h"
#include "game/items/inventory/EquipedSkillSlot.h"
#include "game/items/inventory/EquipedSkinSlot.h"
#include "game/items/inventory/EquipedWeaponSlot.h"
#include "game/items/inventory/HeroEquippedSlot.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/owned/Equipable.h"
#include "game/items/owned/Hero.h"
#include "game/items/owned/Skin.h"
#include "game/items/owned/Weapon.h"
#include "game/items/skills/Skill.h"
#include "game/items/skills/SkillData.h"
#include "game/items/skills/SkillDataDatabase.h"

#include <algorithm>
#include <set>

namespace Tovak {

namespace {

using Entry = NetworkEquipmentDataContainer;

template <class T> Entry EntryOf(const std::shared_ptr<T>& item)
{
    return item ? Entry{item->ItemData->guid, static_cast<uint16_t>(item->Level)} : Entry();
}

// The levels of a weapon and others: from 0 to the highest.
Entry WithLevelOf(Entry entry, const LevelledItem& item)
{
    return {entry.Guid, static_cast<uint16_t>(std::min<int>(entry.Level, std::max(0, item.HighestLevel())))};
}

// The first `size` of them, empty where there is none or where `check` finds nothing.
template <class Check>
std::vector<Entry> SoundEntries(const std::vector<Entry>& entries, size_t size, const Check& check)
{
    std::vector<Entry> sound(size);
    for (size_t i = 0; i < std::min(size, entries.size()); ++i)
        if (entries[i].Guid)
            sound[i] = check(entries[i]);
    return sound;
}

} // namespace

Loadout Loadout::Of(const Inventory& inventory)
{
    Loadout loadout;
    const auto& weaponSlots = inventory.EquipedWeaponSlots();
    for (size_t i = 1; i <= Weapons; ++i) // the first is unarmed
        loadout.weapons.push_back(i < weaponSlots.size() ? EntryOf(weaponSlots[i]->weapon) : Entry());
    for (const auto& [part, slot] : inventory.EquipedSkinSlots())
        if (const auto& skin = slot->skin) {
            const uint16_t bonus =
                skin->IsBonusUnlocked && skin->SkinBonus ? skin->SkinBonus->guid : uint16_t(0);
            loadout.skins.push_back({skin->ItemData->guid, static_cast<uint8_t>(skin->Level), bonus});
        }
    if (loadout.skins.empty())
        loadout.skins.resize(Skins);
    for (const auto& [type, slot] : inventory.EquipedEquipableSlots())
        if (slot->equipable)
            loadout.equipables.push_back(EntryOf(slot->equipable));
    if (loadout.equipables.empty())
        loadout.equipables.resize(Equipables);
    const auto& skillSlots = inventory.EquipedSkillSlots();
    for (size_t i = 0; i < Skills; ++i)
        loadout.skills.push_back(i < skillSlots.size() ? EntryOf(skillSlots[i]->skill) : Entry());
    loadout.hero = EntryOf(inventory.HeroEquippedSlot()->hero);
    return loadout;
}

Loadout Loadout::Checked() const
{
    const auto& items = Service<IItemsService>();
    Loadout sound;
    std::set<WeaponSubType> subTypes; // ammunition is counted by them
    sound.weapons = SoundEntries(weapons, Weapons, [&](Entry entry) {
        const auto data = items.WeaponsDB().GetWeaponDataFromGUID(entry.Guid);
        const bool isCarried = data && (data->weaponType == WeaponType::MELEE ||
                                        items.WeaponsDB().GetBulletsDB().contains(data->SubType));
        const bool isNew = isCarried && subTypes.insert(data->SubType).second;
        return isNew ? WithLevelOf(entry, Weapon(data, 0)) : Entry();
    });
    std::set<uint16_t> known;
    sound.skills = SoundEntries(skills, Skills, [&](Entry entry) {
        const auto data = items.SkillsDB().GetSkillDataFromGUID(entry.Guid);
        const bool isNew = data && known.insert(entry.Guid).second;
        return isNew ? WithLevelOf(entry, Skill(data, 0)) : Entry();
    });
    sound.equipables = SoundEntries(equipables, Equipables, [&](Entry entry) {
        const auto data = items.EquipablesDB().GetEquipableDataFromGUID(entry.Guid);
        return data ? WithLevelOf(entry, Equipable(data, 0)) : entry; // which the inventory tells
    });
    sound.skins.resize(Skins);
    for (size_t i = 0; i < std::min(Skins, skins.size()); ++i)
        if (items.SkinsDB().GetSkinDataFromGUID(skins[i].Guid))
            sound.skins[i] = skins[i];
    if (std::dynamic_pointer_cast<HeroData>(items.GetItemFromGUID(hero.Guid)))
        sound.hero = {hero.Guid, static_cast<uint16_t>(std::min<int>(
                                     hero.Level, std::max(0, items.HeroProgressionConfig().MaxLevel - 1)))};
    return sound;
}

} // namespace Tovak
