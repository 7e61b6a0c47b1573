/*
 * Answers what an accessory's level costs, in copies and in dollars, from two lists indexed by
 * level that share one maximum.
 */
#include "game/items/data/EquipablesProgressionConfig.h"

#include "engine/content/Fields.h"
#include "game/items/data/LevelCurve.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<EquipablesProgressionConfig> registration("EquipablesProgressionConfig");

} // namespace

int EquipablesProgressionConfig::GetEquipablesNeededPerLevel(int level) const
{
    // The level is clamped first: with a MaxEquipableLevel of 10, level 12 reads index 9 and level
    // -1 reads index 0.
    return PriceAt(equipablesNeededPerLevel, level, MaxEquipableLevel);
}

int EquipablesProgressionConfig::GetDollarsCostForLevel(int level) const
{
    return PriceAt(dollarsPerLevel, level, MaxEquipableLevel);
}

void EquipablesProgressionConfig::Describe(Engine::Fields& f)
{
    f("MaxEquipableLevel", MaxEquipableLevel)("MaxLevelBonusMultiplier", MaxLevelBonusMultiplier);
    f("equipablesNeededPerLevel", equipablesNeededPerLevel)("dollarsPerLevel", dollarsPerLevel);
    // A list shorter than MaxEquipableLevel would make PriceAt throw for the last levels.
    CheckPrices(
        f, MaxEquipableLevel,
        {{"equipablesNeededPerLevel", &equipablesNeededPerLevel}, {"dollarsPerLevel", &dollarsPerLevel}});
}

} // namespace Tovak
