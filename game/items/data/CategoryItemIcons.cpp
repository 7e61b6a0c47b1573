/*
 * Maps items and equipment slots to their pictures. GetCategoryIcon goes by the run-time class of
 * an item, and GetSlotSprite by the slot's enum value. Neither has state beyond the sprites that
 * Describe lists, and both hand back a shared pointer, null when there is no picture for the
 * request. Callers therefore have to be ready for null.
 */
#include "game/items/data/CategoryItemIcons.h"

#include "engine/content/Fields.h"
#include "engine/ui/Sprite.h"
#include "game/items/data/EquipableData.h"
#include "game/items/data/SkinData.h"
#include "game/items/data/WeaponData.h"
#include "game/items/skills/SkillData.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<CategoryItemIcons> registration("CategoryItemIcons");

} // namespace

CategoryItemIcons::Sprite CategoryItemIcons::GetCategoryIcon(const ItemData* itemData) const
{
    // Tests the classes one by one, and a class derived from one of them matches too. A null
    // itemData fails every cast and ends at the final return, so it needs no check of its own.
    if (dynamic_cast<const WeaponData*>(itemData))
        return weaponIconSprite;
    if (dynamic_cast<const SkillData*>(itemData))
        return skillIconSprite;
    // An equipable needs a second look at its EquipableType, because each kind has its own icon.
    if (const auto* equipable = dynamic_cast<const EquipableData*>(itemData))
        switch (equipable->EquipableType) {
        case EquipableType::COLLAR:
            return collarIconSprite;
        case EquipableType::TOY:
            return toyIconSprite;
        case EquipableType::TREAT:
            return treatIconSprite;
        case EquipableType::GROOMING:
            return groomingIconSprite;
        // An equipable without a kind has no icon, and the search stops here.
        case EquipableType::NONE:
            return nullptr;
        }
    if (const auto* skin = dynamic_cast<const SkinData*>(itemData))
        return skin->SkinPart == SkinPart::HAT ? hatIconSprite : costumeIconSprite;
    return nullptr;
}

CategoryItemIcons::Sprite CategoryItemIcons::GetSlotSprite(EquipedItemType itemType) const
{
    switch (itemType) {
    case EquipedItemType::COLLAR:
        return collarSlotSprite;
    case EquipedItemType::TOY:
        return toySlotSprite;
    case EquipedItemType::TREAT:
        return treatSlotSprite;
    case EquipedItemType::GROOMING:
        return groomingSlotSprite;
    case EquipedItemType::SKILL:
        return skillSlotSprite;
    case EquipedItemType::HAT:
        return hatSlotSprite;
    case EquipedItemType::COSTUME:
        return costumeSlotSprite;
    // Weapon slots differ by quality, whereas GetCategoryIcon has one icon for all weapons.
    case EquipedItemType::WEAPON_COMMON:
        return weaponCommonSlotSprite;
    case EquipedItemType::WEAPON_RARE:
        return weaponRareSlotSprite;
    case EquipedItemType::WEAPON_EPIC:
        return weaponEpicSlotSprite;
    // The plain WEAPON value names no quality and so has no slot picture. Listing it and NONE
    // instead of using a default lets compilers warn when a new enumerator is not handled.
    case EquipedItemType::WEAPON:
    case EquipedItemType::NONE:
        break;
    }
    return nullptr;
}

// A sprite added to the class needs an entry here as well, or Fields never learns of it.
void CategoryItemIcons::Describe(Engine::Fields& f)
{
    f("collarIconSprite", collarIconSprite)("costumeIconSprite", costumeIconSprite);
    f("groomingIconSprite", groomingIconSprite)("hatIconSprite", hatIconSprite);
    f("skillIconSprite", skillIconSprite)("toyIconSprite", toyIconSprite);
    f("treatIconSprite", treatIconSprite)("weaponIconSprite", weaponIconSprite);
    f("collarSlotSprite", collarSlotSprite)("costumeSlotSprite", costumeSlotSprite);
    f("groomingSlotSprite", groomingSlotSprite)("hatSlotSprite", hatSlotSprite);
    f("skillSlotSprite", skillSlotSprite)("toySlotSprite", toySlotSprite);
    f("treatSlotSprite", treatSlotSprite)("weaponCommonSlotSprite", weaponCommonSlotSprite);
    f("weaponRareSlotSprite", weaponRareSlotSprite)("weaponEpicSlotSprite", weaponEpicSlotSprite);
}

} // namespace Tovak
