/*
 * Finds the guid of the hero in the player's equipped slot, by which a listing chooses among its
 * items.
 */
#include "game/liveops/shop/HeroVariant.h"

#include "engine/scene/SceneObject.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/items/data/HeroData.h"
#include "game/items/inventory/HeroEquippedSlot.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/owned/Item.h"

namespace Tovak {

uint16_t EquippedHeroGuid()
{
    const auto& inventory = *Service<IMasterManagerService>().Dazu()->Find<Inventory>();
    const auto& slot = inventory.HeroEquippedSlot();
    // The slot and the item in it may each be missing; both cases give 0.
    return slot && slot->Item ? slot->Item->ItemData->guid : 0;
}

} // namespace Tovak
