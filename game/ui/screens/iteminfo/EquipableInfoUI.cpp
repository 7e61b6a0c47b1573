/*
 * Shows an equipable item with its bonuses: an owned one gets those of its level, a preview gets
 * the raw ones of its data.
 */
#include "game/ui/screens/iteminfo/EquipableInfoUI.h"

#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/items/IItemsService.h"
#include "game/items/data/EquipableData.h"
#include "game/items/owned/Equipable.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<EquipableInfoUI> registration("EquipableInfoUI");
}

std::shared_ptr<Engine::Sprite> EquipableInfoUI::Picture(const ItemData& itemData) const
{
    // A cast to a reference throws on any other kind, so this panel must be given equipable data
    // only.
    return dynamic_cast<const EquipableData&>(itemData).EquipableInfoIcon;
}

void EquipableInfoUI::RefreshValues()
{
    const auto& equipable = dynamic_cast<const Equipable&>(*item);
    ShowBonuses(equipable.EquipableData->GetBonus(equipable.Level, Service<IItemsService>()));
}

void EquipableInfoUI::InitSimple(std::shared_ptr<ItemData> itemData)
{
    ItemInfoUI::InitSimple(itemData);
    ShowBonuses(dynamic_cast<const EquipableData&>(*itemData).GetBonusRaw());
}

} // namespace Tovak
