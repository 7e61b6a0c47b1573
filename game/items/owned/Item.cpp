/*
 * Holds the shared behaviour of owned items: counting copies, announcing changes and sorting an
 * item's data into a specific type. Quantity changes raise OnQuantityChanged and then OnModified,
 * while a level-up is reported to the stats service before OnModified. Subclasses raise Level
 * themselves and call LevelUp here afterwards.
 */
#include "game/items/owned/Item.h"

#include "engine/log/Log.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/core/stats/IStatsService.h"
#include "game/items/data/EquipableData.h"
#include "game/items/data/SkinData.h"
#include "game/items/data/WeaponData.h"
#include "game/items/skills/SkillData.h"

namespace Tovak {

Item::Item(int level, std::shared_ptr<Tovak::ItemData> itemData) : ItemData(std::move(itemData)), Level(level)
{
}

void Item::LevelUp(bool)
{
    Service<IStatsService>().Report(StatKey::ITEM_UPGRADED, 1);
    OnModified();
}

void Item::UpdateQuantity(int amount, bool removeIfZero)
{
    // Without this reference a handler that drops the last owner would destroy the item before
    // OnModified runs. For an item that no shared_ptr owns, lock gives null rather than throwing.
    const auto alive = weak_from_this().lock(); // its slots let go of an item without copies
    quantity += amount;
    // With one copy left, an amount of -1 sends (0, true) if removeIfZero is set and (0, false) if
    // not.
    OnQuantityChanged(quantity, removeIfZero && quantity < 1);
    OnModified();
}

std::shared_ptr<Engine::Sprite> Item::GetSlotSprite() const
{
    return ItemData->InventoryIcon;
}

EquipedItemType Item::GetSpecificType() const
{
    const Tovak::ItemData* data = ItemData.get();
    if (!data)
        return EquipedItemType::NONE;
    if (const auto* weapon = dynamic_cast<const WeaponData*>(data))
        switch (weapon->Quality) {
        case WeaponQuality::COMMON:
            return EquipedItemType::WEAPON_COMMON;
        case WeaponQuality::RARE:
            return EquipedItemType::WEAPON_RARE;
        case WeaponQuality::EPIC:
            return EquipedItemType::WEAPON_EPIC;
        default:
            // A weapon of a quality not listed above still counts as a weapon, just without a
            // grade.
            return EquipedItemType::WEAPON;
        }
    if (dynamic_cast<const SkillData*>(data))
        return EquipedItemType::SKILL;
    // There is no default case, so an unlisted type falls through to the skin test and then to the
    // error, while NONE returns without a log line.
    if (const auto* equipable = dynamic_cast<const EquipableData*>(data))
        switch (equipable->EquipableType) {
        case EquipableType::COLLAR:
            return EquipedItemType::COLLAR;
        case EquipableType::TOY:
            return EquipedItemType::TOY;
        case EquipableType::TREAT:
            return EquipedItemType::TREAT;
        case EquipableType::GROOMING:
            return EquipedItemType::GROOMING;
        case EquipableType::NONE:
            return EquipedItemType::NONE;
        }
    // Any part other than HAT counts as a costume.
    if (const auto* skin = dynamic_cast<const SkinData*>(data))
        return skin->SkinPart == SkinPart::HAT ? EquipedItemType::HAT : EquipedItemType::COSTUME;
    Engine::Log::Error("INVALID ITEM DATA ");
    return EquipedItemType::NONE;
}

} // namespace Tovak
