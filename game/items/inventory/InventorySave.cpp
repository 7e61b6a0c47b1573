/*
 * Lists the fields of each save struct under their stored keys for an Engine::Fields object, which
 * takes the pairs in a chain of calls. InventorySave stands at the top and hands over one vector
 * for each kind of item, and the other structs describe the elements. A field that is missing from
 * its Describe stays unknown to Fields, so a new member needs a line here too.
 */
#include "game/items/inventory/InventorySave.h"

#include "engine/content/Fields.h"

namespace Tovak {

void WeaponSave::Describe(Engine::Fields& f)
{
    f("guid", guid)("Quantity", Quantity)("Level", Level)("SlotNumber", SlotNumber)("IsEquiped", IsEquiped);
    f("Starred", Starred)("EquipedSlotNumber", EquipedSlotNumber)("notification", notification);
}

void EquipableSave::Describe(Engine::Fields& f)
{
    f("Guid", Guid)("Quantity", Quantity)("Level", Level)("SlotNumber", SlotNumber)("IsEquiped", IsEquiped);
    f("Starred", Starred)("notification", notification);
}

void SkillSave::Describe(Engine::Fields& f)
{
    f("Guid", Guid)("Quantity", Quantity)("Level", Level)("SlotNumber", SlotNumber)("IsEquiped", IsEquiped);
    f("Starred", Starred)("EquipedSlotNumber", EquipedSlotNumber)("notification", notification);
}

// No quantity and no level, in keeping with an inventory that holds each skin once.
void SkinSave::Describe(Engine::Fields& f)
{
    f("Guid", Guid)("SkinBonusGUID", SkinBonusGUID)("SlotNumber", SlotNumber)("IsEquiped", IsEquiped);
    f("Starred", Starred)("notification", notification);
}

void HeroSave::Describe(Engine::Fields& f)
{
    f("guid", guid)("level", level)("isEquipped", isEquipped);
}

void CurrencySave::Describe(Engine::Fields& f)
{
    f("guid", guid)("quantity", quantity)("level", level)("notification", notification);
}

// The last vector holds bare guids, not structs.
void InventorySave::Describe(Engine::Fields& f)
{
    f("weaponSaves", weaponSaves)("equipableSaves", equipableSaves)("skinSaves", skinSaves);
    f("skillSaves", skillSaves)("heroSaves", heroSaves)("currencySaves", currencySaves);
    f("ownedWeaponsSave", ownedWeaponsSave);
}

} // namespace Tovak
