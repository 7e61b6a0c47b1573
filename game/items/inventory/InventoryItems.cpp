// What the inventory owns: adding, removing, finding.

#include "game/items/inventory/Inventory.h"

#include "engine/log/Log.h"
#include "game/core/ServiceProvider.h"
#include "game/core/TypeName.h"
#include "game/core/wallet/IResourcesService.h"
#include "game/items/IItemsService.h"
#include "game/items/data/CurrencyData.h"
#include "game/items/data/CurrencyOf.h"
#include "game/items/data/EquipableData.h"
#include "game/items/data/HeroData.h"
#include "game/items/data/SkinData.h"
#include "game/items/data/WeaponData.h"
#include "game/items/data/WeaponQualityDataDatabase.h"
#include "game/items/inventory/CurrencySlot.h"
#include "game/items/inventory/EquipableSlot.h"
#include "game/items/inventory/HeroSlot.h"
#include "game/items/inventory/SkillSlot.h"
#include "game/items/inventory/SkinSlot.h"
#include "game/items/inventory/WeaponSlot.h"
#include "game/items/owned/CurrencyItem.h"
#include "game/items/owned/Equipable.h"
#include "game/items/owned/Hero.h"
#include "game/items/owned/Skin.h"
#include "game/items/owned/Weapon.h"
#include "game/items/skills/Skill.h"
#include "game/items/skills/SkillData.h"

#include <algorithm>

namespace Tovak {

// Sorts data into the matching Add method by its runtime type and returns the entry that now holds
// it. The casts run from top to bottom and the first that fits decides. The typed Add methods are
// virtual, so an inventory that overrides them gets its own versions called from here. A null
// result doesn't always mean failure: null data and unknown types log an error, but wallet items
// give null as well, since they make no entry.
Inventory::Slot Inventory::AddItem(std::shared_ptr<ItemData> itemData, int amount)
{
    if (!itemData) {
        Engine::Log::Error("Trying to add null item!");
        return nullptr;
    }
    if (auto weapon = std::dynamic_pointer_cast<WeaponData>(itemData))
        return AddWeapon(weapon, amount);
    if (auto skill = std::dynamic_pointer_cast<SkillData>(itemData))
        return AddSkill(skill, amount);
    if (auto skin = std::dynamic_pointer_cast<SkinData>(itemData))
        return AddSkin(skin, amount);
    if (auto equipable = std::dynamic_pointer_cast<EquipableData>(itemData))
        return AddEquipable(equipable, amount);
    if (std::dynamic_pointer_cast<ItemsSystem::CurrencyData>(itemData))
        return AddCurrencySlot(itemData, amount);
    // The amount is dropped here: a hero comes once, at level 0. For a hero already owned that
    // changes nothing, because AddHero keeps the higher level.
    if (auto hero = std::dynamic_pointer_cast<HeroData>(itemData))
        return AddHero(hero, 1, 0);
    // typeid on a reference gives the object's real class, so only a plain ItemData goes to the
    // wallet. A derived class that no cast above has caught falls through to the error.
    const ItemData& item = *itemData;
    if (typeid(item) == typeid(ItemData)) {
        AddToWallet(item, amount);
        return nullptr;
    }
    // Keeps what follows the last colon, so "Tovak::Thing" becomes "Thing". Without a colon rfind
    // gives npos, and adding 1 wraps to 0, which keeps the whole name.
    const std::string className = FullNameOf(typeid(item));
    Engine::Log::Error("Failed to add item of type " + className.substr(className.rfind(':') + 1) +
                       " GUID: " + std::to_string(item.guid));
    return nullptr;
}

// An item for which CurrencyOf gives nothing leaves the wallet as it was.
void Inventory::AddToWallet(const ItemData& itemData, int amount)
{
    if (const auto currency = CurrencyOf(itemData))
        Service<IResourcesService>().AddResource(*currency, amount);
}

// The inventory hears of an entry only after its first copies are in.
template <class Entry, class Kind> Inventory::Slot Inventory::AddCopies(std::shared_ptr<Kind> item, int count)
{
    // One entry per type and guid. When it exists already, the count goes to the item held there
    // and the one passed in is dropped along with its level, so a second weapon of a kind never
    // changes the level of the first.
    if (Slot entry = FindEntry(item->ItemType, item->ItemData->guid)) {
        entry->Item->UpdateQuantity(count, false);
        return entry;
    }
    item->UpdateQuantity(count, false);
    return AddEntry(std::make_shared<Entry>(std::move(item)));
}

// The one way into the list, so that each entry is listened to. Both handlers are virtual, and a
// derived inventory receives the events through its overrides. The first lets go of an entry once
// it is emptied.
Inventory::Slot Inventory::AddEntry(Slot entry)
{
    entry->OnOccupied.Add(this, &Inventory::OnInventorySlotOccupiedChanged);
    entry->OnModified.Add(this, &Inventory::OnSlotItemModified);
    return inventorySlots.emplace_back(std::move(entry));
}

// Returns the first match or null. The type is compared first for a reason: a slot without an item
// reports EMPTY, so as long as the caller asks for another type, Item is set by the time its guid
// is read.
Inventory::Slot Inventory::FindEntry(Tovak::SlotType type, uint16_t guid) const
{
    for (const Slot& entry : inventorySlots)
        if (entry->SlotType() == type && entry->Item->ItemData->guid == guid)
            return entry;
    return nullptr;
}

Inventory::Slot Inventory::AddWeapon(std::shared_ptr<Weapon> weapon, int count)
{
    return AddCopies<WeaponSlot>(std::move(weapon), count);
}

// A new weapon starts at the level where its quality unlocks, but not below 0: an unlock level of
// -1 gives 0, and 3 stays 3. The quality is read before the data is moved into the weapon.
Inventory::Slot Inventory::AddWeapon(std::shared_ptr<WeaponData> weaponData, int count)
{
    const auto& qualities = Service<IItemsService>().WeaponsQualityDB();
    const int level = std::max(0, qualities.GetUnlockLevel(weaponData->Quality));
    return AddCopies<WeaponSlot>(std::make_shared<Weapon>(std::move(weaponData), level), count);
}

Inventory::Slot Inventory::AddEquipable(std::shared_ptr<Equipable> equipable, int count)
{
    return AddCopies<EquipableSlot>(std::move(equipable), count);
}

Inventory::Slot Inventory::AddEquipable(std::shared_ptr<EquipableData> equipableData, int count)
{
    return AddCopies<EquipableSlot>(std::make_shared<Equipable>(std::move(equipableData), 0), count);
}

Inventory::Slot Inventory::AddSkill(std::shared_ptr<Skill> skill, int count)
{
    return AddCopies<SkillSlot>(std::move(skill), count);
}

Inventory::Slot Inventory::AddSkill(std::shared_ptr<SkillData> skillData, int count)
{
    return AddCopies<SkillSlot>(std::make_shared<Skill>(std::move(skillData), 0), count);
}

// Skins aren't counted. A second one of the same guid returns the entry that is there, and the
// count is ignored.
Inventory::Slot Inventory::AddSkin(std::shared_ptr<Skin> skin, int)
{
    if (Slot entry = FindEntry(Tovak::SlotType::SKIN, skin->ItemData->guid))
        return entry;
    return AddEntry(std::make_shared<SkinSlot>(std::move(skin)));
}

Inventory::Slot Inventory::AddSkin(std::shared_ptr<SkinData> skinData, int count)
{
    // The qualified name switches virtual dispatch off. Without it an override of the other
    // AddSkin would run inside this one, and its extra work would be done twice for one skin.
    return Inventory::AddSkin(std::make_shared<Skin>(std::move(skinData), 1), count);
}

// One entry per hero, whose level can only rise: owned at 3, a call with 1 leaves 3 and a call
// with 5 makes it 5. The unnamed count has no effect.
Inventory::Slot Inventory::AddHero(std::shared_ptr<HeroData> characterData, int, int level)
{
    if (Slot entry = FindEntry(Tovak::SlotType::HERO, characterData->guid)) {
        entry->Item->Level = std::max(entry->Item->Level, level);
        return entry;
    }
    return AddEntry(
        std::make_shared<HeroSlot>(std::make_shared<Hero>(level, std::move(characterData), *this)));
}

Inventory::Slot Inventory::AddCurrencySlot(std::shared_ptr<ItemData> currencyData, int amount)
{
    // Looks by guid alone and not by slot type, so the check for an empty slot has to be made
    // here.
    for (const Slot& entry : inventorySlots)
        if (entry->Item && entry->Item->ItemData->guid == currencyData->guid) {
            entry->Item->UpdateQuantity(amount, false);
            return entry;
        }
    auto item = std::make_shared<CurrencyItem>(std::move(currencyData));
    item->UpdateQuantity(amount, false);
    auto entry = std::make_shared<CurrencySlot>();
    // The amount and the item go in before AddEntry subscribes, so neither step reaches the
    // inventory's handlers.
    entry->EquipItem(std::move(item));
    return AddEntry(std::move(entry));
}

void Inventory::RemoveWeapon(const WeaponData& weaponData)
{
    RemoveEntry(Tovak::SlotType::WEAPON, weaponData.guid);
}
void Inventory::RemoveEquipable(const EquipableData& equipableData)
{
    RemoveEntry(Tovak::SlotType::EQUIPABLE, equipableData.guid);
}
void Inventory::RemoveSkill(const SkillData& skillData)
{
    RemoveEntry(Tovak::SlotType::SKILL, skillData.guid);
}
void Inventory::RemoveSkin(const SkinData& skinData)
{
    RemoveEntry(Tovak::SlotType::SKIN, skinData.guid);
}

// Drops the whole entry, however many copies it holds, and does nothing if there is none.
// UnequipItem isn't called on this way, so OnOccupied stays silent and whoever needs to know of
// the removal must act on its own.
void Inventory::RemoveEntry(Tovak::SlotType type, uint16_t guid)
{
    if (const Slot entry = FindEntry(type, guid))
        std::erase(inventorySlots, entry);
}

// Runs while the slot is still inside UnequipItem. Erasing may release the last pointer to it, so
// the code that empties a slot must hold one of its own until it is done.
void Inventory::OnInventorySlotOccupiedChanged(InventorySlot& slot, Item*, bool isOccupied)
{
    if (!isOccupied)
        std::erase_if(inventorySlots, [&slot](const Slot& entry) { return entry.get() == &slot; });
}

// Matches by guid across all kinds of entries and returns the first, or null if the player has
// none.
std::shared_ptr<Item> Inventory::GetItem(const ItemData* itemData) const
{
    if (!itemData) {
        Engine::Log::Error("Looking for null item!");
        return nullptr;
    }
    for (const Slot& entry : inventorySlots)
        if (entry->Item && entry->Item->ItemData->guid == itemData->guid)
            return entry->Item;
    return nullptr;
}

bool Inventory::ContainsSkin(uint16_t guid) const
{
    return FindEntry(Tovak::SlotType::SKIN, guid) != nullptr;
}

} // namespace Tovak
