#pragma once

#include "engine/content/Asset.h"
#include "engine/math/Math.h"
#include "game/items/WeaponQuality.h"
#include "game/items/data/IntRange.h"

#include <map>
#include <vector>

namespace Tovak {

// How weapons of one quality grow, and what their levels cost.
struct WeaponQualityData
{
    WeaponQuality Quality = WeaponQuality::COMMON;
    Engine::Vec2 DamageBonusLevelRange{0};  // at the first level and at the last, fractions
    IntRange LevelRange{0, 0};              // only the second counts: the number of levels
    int UnlockLevel = 0;                    // of a weapon just received
    std::vector<int> WeaponsNeededPerLevel; // to reach each level
    std::vector<int> DollarsPerLevel;

    float GetDamageBonusPercentage(int level) const;
    int GetWeaponsNeededPerLevel(int level) const;
    int GetDollarsCostForLevel(int level) const;
    void Describe(Engine::Fields& fields);
};

class WeaponQualityDataDatabase : public Engine::Asset
{
public:
    std::vector<WeaponQualityData> weaponQualityDatas;
    int MaxWeaponLevel = 20; // levels 0 to 19

    // A quality without a record gives 0 here and -1 below.
    float GetDamagePercentageBonus(int level, WeaponQuality quality) const;
    int GetWeaponsNeededCostPerLevel(int level, WeaponQuality quality) const;
    int GetDollarCostPerLevel(int level, WeaponQuality quality) const;
    int GetUnlockLevel(WeaponQuality quality) const;

    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override;

private:
    const WeaponQualityData* Find(WeaponQuality quality) const;

    std::map<WeaponQuality, size_t> db;
};

} // namespace Tovak
