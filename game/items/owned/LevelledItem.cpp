/*
 * Buys levels with copies of the item and dollars, at the limits and prices its subclass supplies.
 * A free level-up checks only the cap.
 */
#include "game/items/owned/LevelledItem.h"

#include "game/core/ServiceProvider.h"
#include "game/core/wallet/IResourcesService.h"

namespace Tovak {

void LevelledItem::LevelUp(bool applyCost)
{
    if (applyCost ? !CanUpgrade() : Level >= HighestLevel())
        return;
    if (applyCost) {
        const Price price = PriceOf(Level + 1);
        Service<IResourcesService>().TryPayWithDollars(price.dollars);
        // The price was taken for Level + 1, so paying has to come before Level rises.
        UpdateQuantity(-price.copies, false);
    }
    ++Level;
    Item::LevelUp(applyCost);
}

bool LevelledItem::CanUpgrade() const
{
    if (Level >= HighestLevel())
        return false;
    const Price price = PriceOf(Level + 1);
    // A negative price has to be ruled out first, as any quantity would pass a comparison with -1.
    return price.copies >= 0 && Quantity() >= price.copies &&
           Service<IResourcesService>().HasEnoughDollars(price.dollars);
}

} // namespace Tovak
