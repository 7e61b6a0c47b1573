#pragma once

#include "engine/content/Asset.h"
#include "game/items/WeaponSubType.h"

#include <vector>

namespace Tovak {

struct RangedWeaponExtendedDamageData
{
    WeaponSubType rangedWeaponType = WeaponSubType::UNARMED;
    float extendedRangeMultiplier = 1;
    float extendedRangeDamageMultiplier = 1;
    void Describe(Engine::Fields& fields);
};

// What a range bonus is worth to each ranged sub-type, and what a hit beyond the normal range does.
class RangedWeaponsExtendedDamageDB : public Engine::Asset
{
public:
    std::vector<RangedWeaponExtendedDamageData> rangedWeaponsExtendedDamageData;

    const std::vector<RangedWeaponExtendedDamageData>& GetEntries() const
    {
        return rangedWeaponsExtendedDamageData;
    }
    // 1 and 1 for a sub-type that is not listed.
    void GetMultipliers(WeaponSubType subType, float& rangeMultiplier, float& damageMultiplier) const;

    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
