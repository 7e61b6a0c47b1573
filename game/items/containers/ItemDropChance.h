#pragma once

#include "game/items/data/IntRange.h"

#include <memory>
#include <vector>

namespace Engine {
class Fields;
}

namespace Tovak {

class ItemData;
struct CashShopItemInfo;

// One of several items, in a number drawn from a range whose upper bound never comes.
struct ItemDropChance
{
    std::vector<std::shared_ptr<ItemData>> ItemDatas;
    IntRange DropRange{1, 1};
    float Chance = 1; // for what enemies and bosses drop; boxes always give it

    std::shared_ptr<ItemData> GetRandom() const;
    CashShopItemInfo GetInfo() const;
    void Describe(Engine::Fields& fields);
};

} // namespace Tovak
