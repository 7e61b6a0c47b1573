/*
 * Fills and empties the hero entry, with hero as the typed view of the base slot's item.
 */
#include "game/items/inventory/HeroSlot.h"

#include "game/items/owned/Hero.h"

namespace Tovak {

HeroSlot::HeroSlot(std::shared_ptr<Hero> hero) : HeroSlot()
{
    HeroSlot::EquipItem(std::move(hero));
}

void HeroSlot::EquipItem(std::shared_ptr<Tovak::Item> item)
{
    hero = As<Hero>(item);
    InventorySlot::EquipItem(std::move(item));
}

void HeroSlot::UnequipItem()
{
    // The base goes first, so hero still points to the item while it is let go.
    InventorySlot::UnequipItem();
    hero.reset();
}

} // namespace Tovak
