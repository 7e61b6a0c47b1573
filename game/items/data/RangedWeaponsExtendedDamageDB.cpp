/*
 * Looks up, for a weapon sub-type, the pair of factors for extended range and its damage. The list
 * is searched from the start each time, so it needs no preparation in OnEnabled.
 */
#include "game/items/data/RangedWeaponsExtendedDamageDB.h"

#include "engine/content/Fields.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<RangedWeaponsExtendedDamageDB> registration("RangedWeaponsExtendedDamageDB");

} // namespace

void RangedWeaponsExtendedDamageDB::GetMultipliers(WeaponSubType subType, float& rangeMultiplier,
                                                   float& damageMultiplier) const
{
    // Set before the search, so both outputs are valid and change nothing in a product when no
    // entry matches.
    rangeMultiplier = damageMultiplier = 1;
    for (const RangedWeaponExtendedDamageData& data : rangedWeaponsExtendedDamageData)
        if (data.rangedWeaponType == subType) {
            rangeMultiplier = data.extendedRangeMultiplier;
            damageMultiplier = data.extendedRangeDamageMultiplier;
            // The first match wins; a later entry for the same sub-type is ignored.
            return;
        }
}

void RangedWeaponsExtendedDamageDB::Describe(Engine::Fields& f)
{
    f("rangedWeaponsExtendedDamageData", rangedWeaponsExtendedDamageData);
}

void RangedWeaponExtendedDamageData::Describe(Engine::Fields& f)
{
    f("rangedWeaponType", rangedWeaponType)("extendedRangeMultiplier", extendedRangeMultiplier);
    f("extendedRangeDamageMultiplier", extendedRangeDamageMultiplier);
}

} // namespace Tovak
