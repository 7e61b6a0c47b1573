/*
 * Supplies the level cap and the prices that LevelledItem needs to sell upgrades, read from the
 * progression config at each call.
 */
#include "game/items/owned/Equipable.h"

#include "game/core/ServiceProvider.h"
#include "game/items/IItemsService.h"
#include "game/items/data/EquipableData.h"
#include "game/items/data/EquipablesProgressionConfig.h"

namespace Tovak {

Equipable::Equipable(std::shared_ptr<Tovak::EquipableData> equipableData, int level)
    : LevelledItem(level, equipableData), EquipableData(std::move(equipableData))
{
    ItemType = SlotType::EQUIPABLE;
}

int Equipable::HighestLevel() const
{
    // Levels count from 0, so a maximum of 10 levels makes 9 the highest.
    return Service<IItemsService>().EquipablesProgressionConfig().MaxEquipableLevel - 1;
}

LevelledItem::Price Equipable::PriceOf(int level) const
{
    const auto& config = Service<IItemsService>().EquipablesProgressionConfig();
    // Copies come first, then dollars, as Price declares them.
    return {config.GetEquipablesNeededPerLevel(level), config.GetDollarsCostForLevel(level)};
}

} // namespace Tovak
