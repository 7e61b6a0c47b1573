/*
 * Describes the price lists for hero levels and checks them against the number of levels.
 */
#include "game/items/data/ItemProgressionConfig.h"

#include "engine/content/Fields.h"
#include "game/items/data/LevelCurve.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<ItemProgressionConfig> registration("ItemProgressionConfig");

} // namespace

void ItemProgressionConfig::Describe(Engine::Fields& f)
{
    f("MaxLevel", MaxLevel)("DollarCostPerLevel", DollarCostPerLevel)("CardsCostPerLevel", CardsCostPerLevel);
    // A MaxLevel of 0, its default, fails the check as well, whatever the lists hold.
    CheckPrices(f, MaxLevel,
                {{"DollarCostPerLevel", &DollarCostPerLevel}, {"CardsCostPerLevel", &CardsCostPerLevel}});
}

} // namespace Tovak
