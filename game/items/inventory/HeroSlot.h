/*
 * Pairs an inventory entry of type HERO with a pointer to its Hero, and overrides equipping and
 * unequipping for it.
 */
#pragma once

#include "game/items/inventory/InventorySlot.h"

namespace Tovak {

class Hero;

// An unlocked hero's entry.
class HeroSlot : public InventorySlot
{
public:
    HeroSlot() : InventorySlot(Tovak::SlotType::HERO) {}
    explicit HeroSlot(std::shared_ptr<Hero> hero);

    std::shared_ptr<Hero> hero;

    void EquipItem(std::shared_ptr<Tovak::Item> item) override;
    void UnequipItem() override;
};

} // namespace Tovak
