/*
 * Turns a weapon's authored damage range, level and quality into the damage of a hit, and answers
 * what its levels cost. Normal damage and the displayed range go through GetDamagePercFromLevel,
 * which the constructor fills from the quality database when the caller gives none. Heavy damage,
 * prices and the highest level read that database directly, so a function of the weapon's own has
 * no effect on them.
 */
#include "game/items/owned/Weapon.h"

#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "game/core/ServiceProvider.h"
#include "game/items/IItemsService.h"
#include "game/items/data/WeaponData.h"
#include "game/items/data/WeaponQualityDataDatabase.h"

namespace Tovak {

namespace {

WeaponQualityDataDatabase& QualityDB()
{
    return Service<IItemsService>().WeaponsQualityDB();
}

int Roll(const IntRange& damage)
{
    return Engine::World::Get().GetRandom().Int(damage[0], damage[1]);
}

// Single precision, as players know their damage: 50 with 10 % more is 55, not 56.
int Grown(int damage, float percentage)
{
    const float grown = (1 + percentage) * static_cast<float>(damage);
    // Rounds up: 51 with 10 % more is 56.1 and becomes 57.
    return static_cast<int>(std::ceil(grown));
}

} // namespace

// The base class is built first and gets weaponData before it is moved from, so the order of the
// two must stay.
Weapon::Weapon(std::shared_ptr<Tovak::WeaponData> weaponData, int level, DamageFunction damageFunction)
    : LevelledItem(level, weaponData), WeaponData(std::move(weaponData)),
      GetDamagePercFromLevel(std::move(damageFunction))
{
    ItemType = SlotType::WEAPON;
    if (!GetDamagePercFromLevel)
        GetDamagePercFromLevel = [](int ofLevel, WeaponQuality quality) {
            return QualityDB().GetDamagePercentageBonus(ofLevel, quality);
        };
}

int Weapon::GetDamage() const
{
    const int damage = Roll(WeaponData->DamageRange);
    return Grown(damage, GetDamagePercFromLevel(Level, WeaponData->Quality));
}

IntRange Weapon::GetDamageRange() const
{
    const float percentage = GetDamagePercFromLevel(Level, WeaponData->Quality);
    return {Grown(WeaponData->DamageRange[0], percentage), Grown(WeaponData->DamageRange[1], percentage)};
}

// Of the weapon's quality, whatever its own function says.
int Weapon::GetHeavyDamage() const
{
    const auto damage =
        static_cast<float>(Roll(WeaponData->DamageRange) * WeaponData->heavyAttackDamageMultiplier);
    const float more = QualityDB().GetDamagePercentageBonus(Level, WeaponData->Quality) * damage;
    // The fraction is cut off here, where Grown rounds up: 55.9 becomes 55.
    return static_cast<int>(more + damage);
}

float Weapon::GetReloadTime() const
{
    return WeaponData->ReloadTime;
}

int Weapon::HighestLevel() const
{
    // Levels end one below MaxWeaponLevel: with 10 there, the highest is 9.
    return QualityDB().MaxWeaponLevel - 1;
}

LevelledItem::Price Weapon::PriceOf(int level) const
{
    const WeaponQualityDataDatabase& db = QualityDB();
    return {db.GetWeaponsNeededCostPerLevel(level, WeaponData->Quality),
            db.GetDollarCostPerLevel(level, WeaponData->Quality)};
}

void DefaultWeapon::Describe(Engine::Fields& f)
{
    f("WeaponData", WeaponData)("Level", Level);
}

} // namespace Tovak
