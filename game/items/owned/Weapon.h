#pragma once

#include "game/items/WeaponQuality.h"
#include "game/items/data/IntRange.h"
#include "game/items/owned/LevelledItem.h"

#include <functional>

namespace Engine {
class Fields;
}

namespace Tovak {

class WeaponData;

class Weapon : public LevelledItem
{
public:
    // What a level adds to the damage, a fraction.
    using DamageFunction = std::function<float(int level, WeaponQuality quality)>;

    // Without a function of its own the weapon grows as its quality does.
    Weapon(std::shared_ptr<Tovak::WeaponData> weaponData, int level,
           DamageFunction GetDamagePercFromLevel = {});

    std::shared_ptr<Tovak::WeaponData> WeaponData;

    int GetDamage() const;           // of one hit
    IntRange GetDamageRange() const; // for information panels
    int GetHeavyDamage() const;
    float GetReloadTime() const; // seconds, before bonuses

protected:
    int HighestLevel() const override;
    Price PriceOf(int level) const override;

private:
    DamageFunction GetDamagePercFromLevel;
};

// A weapon that a unit brings with it, as content writes it.
struct DefaultWeapon
{
    std::shared_ptr<Tovak::WeaponData> WeaponData;
    int Level = 0;

    std::shared_ptr<Weapon> Make() const { return std::make_shared<Weapon>(WeaponData, Level); }
    void Describe(Engine::Fields& fields);
};

} // namespace Tovak
