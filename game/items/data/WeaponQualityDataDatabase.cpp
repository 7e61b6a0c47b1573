/*
 * Tells what a weapon's level is worth and what it costs, by quality. The database finds the
 * record of a quality through a table from quality to position, built in OnEnabled, and the record
 * works the number out from its own range or price list. Before OnEnabled has run, each lookup
 * ends as if the quality had no record.
 */
#include "game/items/data/WeaponQualityDataDatabase.h"

#include "engine/content/EnumNames.h"
#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "game/items/data/GuidIndex.h"
#include "game/items/data/LevelCurve.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<WeaponQualityDataDatabase> registration("WeaponQualityDataDatabase");

} // namespace

float WeaponQualityData::GetDamageBonusPercentage(int level) const
{
    // The level goes in as a share of LevelRange[1], so x and y can stay the same if the number of
    // levels changes.
    return OnCurve(DamageBonusLevelRange.x, DamageBonusLevelRange.y, LevelShare(level, LevelRange[1]));
}

int WeaponQualityData::GetWeaponsNeededPerLevel(int level) const
{
    return PriceAt(WeaponsNeededPerLevel, level, LevelRange[1]);
}

int WeaponQualityData::GetDollarsCostForLevel(int level) const
{
    return PriceAt(DollarsPerLevel, level, LevelRange[1]);
}

const WeaponQualityData* WeaponQualityDataDatabase::Find(WeaponQuality quality) const
{
    const auto found = db.find(quality);
    // The table holds positions, so the pointer leads into weaponQualityDatas and is good only
    // until that vector changes.
    return found == db.end() ? nullptr : &weaponQualityDatas[found->second];
}

float WeaponQualityDataDatabase::GetDamagePercentageBonus(int level, WeaponQuality quality) const
{
    // A missing record is logged and counts as no bonus, so damage can still be worked out.
    if (const WeaponQualityData* data = Find(quality))
        return data->GetDamageBonusPercentage(level);
    Engine::Log::Info("Weapon Data matching quality of " + std::string(Engine::NameOf(quality)) +
                      " could not be found!");
    return 0;
}

int WeaponQualityDataDatabase::GetWeaponsNeededCostPerLevel(int level, WeaponQuality quality) const
{
    const WeaponQualityData* data = Find(quality);
    // Unlike a 0, the -1 can't be taken for a free level; callers have to test for it before they
    // calculate with the result.
    return data ? data->GetWeaponsNeededPerLevel(level) : -1;
}

int WeaponQualityDataDatabase::GetDollarCostPerLevel(int level, WeaponQuality quality) const
{
    const WeaponQualityData* data = Find(quality);
    return data ? data->GetDollarsCostForLevel(level) : -1;
}

int WeaponQualityDataDatabase::GetUnlockLevel(WeaponQuality quality) const
{
    const WeaponQualityData* data = Find(quality);
    return data ? data->UnlockLevel : -1;
}

void WeaponQualityDataDatabase::OnEnabled()
{
    db.clear();
    // The positions are right only while the list keeps its order, so run this again after
    // changing it.
    for (size_t i = 0; i < weaponQualityDatas.size(); ++i)
        AddNew(db, weaponQualityDatas[i].Quality, i, "a record");
}

void WeaponQualityDataDatabase::Describe(Engine::Fields& f)
{
    f("weaponQualityDatas", weaponQualityDatas)("MaxWeaponLevel", MaxWeaponLevel);
}

void WeaponQualityData::Describe(Engine::Fields& f)
{
    f("Quality", Quality)("DamageBonusLevelRange", DamageBonusLevelRange)("LevelRange", LevelRange);
    f("UnlockLevel", UnlockLevel)("WeaponsNeededPerLevel", WeaponsNeededPerLevel);
    f("DollarsPerLevel", DollarsPerLevel);
    // Both lists are checked against the same LevelRange[1] that PriceAt is given when a price is
    // looked up.
    CheckPrices(f, LevelRange[1],
                {{"WeaponsNeededPerLevel", &WeaponsNeededPerLevel}, {"DollarsPerLevel", &DollarsPerLevel}});
}

} // namespace Tovak
