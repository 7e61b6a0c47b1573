/*
 * Declares a levelled item that keeps its data under its own type and answers for its level cap
 * and prices.
 */
#pragma once

#include "game/items/owned/LevelledItem.h"

namespace Tovak {

class EquipableData;

class Equipable : public LevelledItem
{
public:
    Equipable(std::shared_ptr<Tovak::EquipableData> equipableData, int level);

    std::shared_ptr<Tovak::EquipableData> EquipableData;

protected:
    int HighestLevel() const override;
    Price PriceOf(int level) const override;
};

} // namespace Tovak
