#include "game/items/owned/LevelledItem.h"

#include "game/core/ServiceProvider.h"
#include "game/core/wallet/IResourcesService.h"

namespace Tovak {

// The copies are looked at before the dollars are taken, and given after: a refusal costs nothing.
void LevelledItem::LevelUp(bool applyCost)
{
    if (Level >= HighestLevel())
        return;
    if (applyCost) {
        const Price price = PriceOf(Level + 1);
        if (price.copies < 0 || Quantity() < price.copies ||
            !ServiceProvider::GetService<IResourcesService>().TryPayWithDollars(price.dollars))
            return;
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
    return price.copies >= 0 && Quantity() >= price.copies &&
           ServiceProvider::GetService<IResourcesService>().HasEnoughDollars(price.dollars);
}

} // namespace Tovak
