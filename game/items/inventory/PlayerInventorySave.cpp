// How the player's inventory is stored and comes back.

#include "game/items/inventory/PlayerInventory.h"

#include "engine/content/Json.h"
#include "engine/log/Log.h"
#include "game/core/ServiceProvider.h"
#include "game/items/IItemsService.h"
#include "game/items/data/CurrencyData.h"
#include "game/items/data/EquipableData.h"
#include "game/items/data/EquipableDataDatabase.h"
#include "game/items/data/HeroData.h"
#include "game/items/data/SkinBonusData.h"
#include "game/items/data/SkinBonusDataDatabase.h"
#include "game/items/data/SkinData.h"
#include "game/items/data/SkinDataDatabase.h"
#include "game/items/data/WeaponData.h"
#include "game/items/data/WeaponDataDatabase.h"
#include "game/items/inventory/EquipedSkillSlot.h"
#include "game/items/inventory/EquipedWeaponSlot.h"
#include "game/items/inventory/HeroEquippedSlot.h"
#include "game/items/inventory/InventorySave.h"
#include "game/items/owned/Equipable.h"
#include "game/items/owned/Hero.h"
#include "game/items/owned/Skin.h"
#include "game/items/owned/Weapon.h"
#include "game/items/skills/Skill.h"
#include "game/items/skills/SkillData.h"
#include "game/items/skills/SkillDataDatabase.h"
#include "game/ui/screens/inventory/IInventoryUIService.h"

#include <algorithm>
#include <limits>

namespace Tovak {

namespace {

// As much as the record's field can hold.
template <class Number> Number Fit(int value)
{
    // The clamp runs on int before the cast, so a value out of range stops at the edge instead of
    // wrapping: for a uint8_t field 300 becomes 255, where a bare cast would give 44, and -1
    // becomes 0.
    return static_cast<Number>(std::clamp<int>(value, 0, std::numeric_limits<Number>::max()));
}

// Items count as the same when their guids match, even if they are separate objects or differ in
// level. An empty slot matches nothing.
bool Holds(const InventorySlot& slot, const Item& item)
{
    return slot.Item && slot.Item->ItemData->guid == item.ItemData->guid;
}

// False, and a line in the log, for what the game doesn't know.
bool Exists(const std::shared_ptr<ItemData>& found, std::string_view kind, uint16_t guid)
{
    // Hero and currency lookups come here through a dynamic cast, so a guid that belongs to
    // another kind of item is logged as missing too.
    if (!found)
        Engine::Log::Error(std::string(kind) + " with guid " + std::to_string(guid) +
                           " does not exist in database!");
    return found != nullptr;
}

// A saved false leaves a notification the slot already has in place, while the star is overwritten
// either way.
void RestoreMarks(InventorySlot& slot, bool notification, bool starred)
{
    if (notification)
        slot.EnableNotification();
    slot.starred = starred;
}

} // namespace

// Each filled slot becomes one record in the list for its slot type, and Load reads those lists
// back kind by kind. Empty slots write nothing but still count towards the stored position: an
// item in the third slot gets 2 even when the first two are empty.
std::string PlayerInventory::WriteSave()
{
    InventorySave save;
    for (size_t i = 0; i < inventorySlots.size(); ++i) {
        const InventorySlot& slot = *inventorySlots[i];
        if (!slot.Item)
            continue;
        const Item& item = *slot.Item;
        const uint16_t guid = item.ItemData->guid;
        const int number = static_cast<int>(i);
        const bool isNew = slot.HasNotification();
        // The slot's type picks the record, not the item's own, so the static_casts to Skill and
        // Skin below rest on each slot holding only its own kind.
        switch (slot.SlotType()) {
        case Tovak::SlotType::WEAPON: {
            // Stays 0 when no slot holds the weapon, so the number means something only together
            // with the equipped flag, which Load checks first. If several slots match by guid, the
            // last one wins.
            int equipedIn = 0;
            for (const auto& equiped : equipedWeaponSlots)
                if (Holds(*equiped, item))
                    equipedIn = equiped->Index;
            // The values go in by position and a bool converts quietly to a number, so their order
            // must follow the record's fields.
            save.weaponSaves.push_back({guid, item.Quantity(), item.Level, number, IsItemEquiped(&item),
                                        slot.starred, equipedIn, isNew});
            break;
        }
        case Tovak::SlotType::EQUIPABLE:
            save.equipableSaves.push_back(
                {guid, item.Quantity(), item.Level, number, IsItemEquiped(&item), slot.starred, isNew});
            break;
        case Tovak::SlotType::SKILL: {
            // Only the first slot with a skill of this type counts.
            const SkillType type = static_cast<const Skill&>(item).SkillData->SkillType;
            const auto equiped =
                std::find_if(equipedSkillSlots.begin(), equipedSkillSlots.end(),
                             [type](const auto& other) { return other->AllowedType == type; });
            const bool isEquiped = equiped != equipedSkillSlots.end() && Holds(**equiped, item);
            // The stored slot is the position in equipedSkillSlots, not a slot's own Index as with
            // weapons: a match in the third slot gives 2.
            save.skillSaves.push_back({guid, item.Quantity(), item.Level, number, isEquiped, slot.starred,
                                       isEquiped ? static_cast<int>(equiped - equipedSkillSlots.begin()) : 0,
                                       isNew});
            break;
        }
        case Tovak::SlotType::SKIN: {
            // A skin without a bonus is written with bonus guid 0. Level and quantity are not
            // stored, as Load passes 1 for both.
            const auto& bonus = static_cast<const Skin&>(item).SkinBonus;
            save.skinSaves.push_back(
                {guid, bonus ? bonus->guid : uint16_t{0}, number, IsItemEquiped(&item), slot.starred, isNew});
            break;
        }
        case Tovak::SlotType::HERO:
            save.heroSaves.push_back({guid, Fit<uint8_t>(item.Level), IsItemEquiped(&item)});
            break;
        case Tovak::SlotType::CURRENCY:
            save.currencySaves.push_back(
                {guid, Fit<uint16_t>(item.Quantity()), Fit<uint8_t>(item.Level), isNew});
            break;
        case Tovak::SlotType::EMPTY:
            break;
        }
    }
    save.ownedWeaponsSave = ownedWeapons;
    return Engine::JsonRecord::Write(save);
}

// An empty string leaves the inventory as it is, with no refresh of stats or screen. Otherwise the
// items are added first, so that the stats are worked out from the finished inventory, and the
// screen, if there is one, is initialised last.
void PlayerInventory::OnLoad(const std::string& saveData)
{
    if (saveData.empty())
        return;
    InventorySave save;
    // Starts from the current list, so that it survives the copy back below if Read leaves the
    // field alone.
    save.ownedWeaponsSave = ownedWeapons;
    Read(saveData, save);
    Load(save);
    // Comes after Load, so the list in the record has the last word over any change made to
    // ownedWeapons while weapons were added.
    ownedWeapons = save.ownedWeaponsSave;
    RefreshStatsValues();
    if (auto* screen = ServiceProvider::FindService<IInventoryUIService>())
        screen->Init(*this);
}

// On top of what the character starts with. The hero comes before the skins, which must fit him.
void PlayerInventory::Load(const InventorySave& save)
{
    // Weapons, equipables, skills and skins go the same way: find the data by guid, add the item,
    // restore its marks, then equip it. An unknown guid costs only its own entry.
    const auto& items = Service<IItemsService>();
    for (const WeaponSave& saved : save.weaponSaves) {
        const auto data = items.WeaponsDB().GetWeaponDataFromGUID(saved.guid);
        if (!Exists(data, "Weapon", saved.guid))
            continue;
        const Slot slot = AddWeapon(std::make_shared<Weapon>(data, saved.Level), saved.Quantity);
        RestoreMarks(*slot, saved.notification, saved.Starred);
        // Equips what the returned slot holds, not the object built above, so the inventory entry
        // and the equipped slot share one item.
        if (saved.IsEquiped)
            EquipWeaponToSlot(std::static_pointer_cast<Weapon>(slot->Item), saved.EquipedSlotNumber);
    }
    for (const EquipableSave& saved : save.equipableSaves) {
        const auto data = items.EquipablesDB().GetEquipableDataFromGUID(saved.Guid);
        if (!Exists(data, "Equipable", saved.Guid))
            continue;
        const Slot slot = AddEquipable(std::make_shared<Equipable>(data, saved.Level), saved.Quantity);
        RestoreMarks(*slot, saved.notification, saved.Starred);
        if (saved.IsEquiped)
            EquipEquipableToSlot(std::static_pointer_cast<Equipable>(slot->Item));
    }
    for (const SkillSave& saved : save.skillSaves) {
        const auto data = items.SkillsDB().GetSkillDataFromGUID(saved.Guid);
        if (!Exists(data, "Skill", saved.Guid))
            continue;
        const Slot slot = AddSkill(std::make_shared<Skill>(data, saved.Level), saved.Quantity);
        RestoreMarks(*slot, saved.notification, saved.Starred);
        if (saved.IsEquiped)
            EquipSkill(std::static_pointer_cast<Skill>(slot->Item), saved.EquipedSlotNumber);
    }
    for (const HeroSave& saved : save.heroSaves) {
        const auto data = std::dynamic_pointer_cast<HeroData>(items.GetItemFromGUID(saved.guid));
        if (!Exists(data, "Hero", saved.guid))
            continue;
        const Slot slot = AddHero(data, 0, saved.level);
        if (saved.isEquipped)
            heroEquippedSlot->EquipItem(slot->Item);
    }
    const auto& bonuses = items.SkinBonusesDB();
    for (const SkinSave& saved : save.skinSaves) {
        const auto data = items.SkinsDB().GetSkinDataFromGUID(saved.Guid);
        if (!Exists(data, "Skin", saved.Guid))
            continue;
        // If the bonus is not found the skin is still added: the constructor without a bonus gives
        // it the default one, locked.
        auto bonus = FindIn(bonuses.SkinBonusesDB(), saved.SkinBonusGUID);
        if (!bonus)
            Engine::Log::Error("Skin Bonuses DB does not contain a skin bonus with GUID -> " +
                               std::to_string(saved.SkinBonusGUID));
        const Slot slot = AddSkin(
            bonus ? std::make_shared<Skin>(data, 1, std::move(bonus)) : std::make_shared<Skin>(data, 1), 1);
        RestoreMarks(*slot, saved.notification, saved.Starred);
        if (saved.IsEquiped)
            EquipSkin(std::static_pointer_cast<Skin>(slot->Item));
    }
    for (const CurrencySave& saved : save.currencySaves) {
        const auto data =
            std::dynamic_pointer_cast<ItemsSystem::CurrencyData>(items.GetItemFromGUID(saved.guid));
        if (Exists(data, "Currency item", saved.guid))
            AddCurrencySlot(data, saved.quantity);
    }
}

} // namespace Tovak
