#pragma once

#include "engine/content/Asset.h"
#include "game/items/data/EquipedItemType.h"

#include <vector>

namespace Tovak {

// What one copy of another item of the same category costs.
struct ConversionData
{
    EquipedItemType Type = EquipedItemType::WEAPON;
    int Amount = 0;  // copies of the source item, and
    int Dollars = 0; // either of these prices
    int Gems = 0;
    void Describe(Engine::Fields& fields);
};

class ConversionDatabase : public Engine::Asset
{
public:
    std::vector<ConversionData> data;

    ConversionData GetData(EquipedItemType type) const; // zeros for a category that is not listed
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
