#pragma once

#include "engine/content/Asset.h"

#include <vector>

namespace Tovak {

// What the levels of heroes cost.
class ItemProgressionConfig : public Engine::Asset
{
public:
    int MaxLevel = 0; // the number of levels; each list has a price to reach each of them
    std::vector<int> DollarCostPerLevel;
    std::vector<int> CardsCostPerLevel;

    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
