#pragma once

#include "game/items/bonuses/BonusType.h"

namespace Engine {
class Fields;
}

namespace Tovak {

// One value for each stat that a bonus can change; all zero means no bonus. Those named "Perc" are
// fractions.
struct BonusContainer
{
    float meleeBonusPerc = 0;
    float pistolBonusPerc = 0;
    float rifleBonusPerc = 0;
    float shotgunBonusPerc = 0;
    float rocketBonusPerc = 0;
    float runBonusPerc = 0;
    float hpBonusPerc = 0;
    float hpBonusAdd = 0;
    float reduceDamageBonusPerc = 0;
    float attackDmgBonus = 0;
    float weaponRangeBonus = 0;
    float reloadSpeedReductionBonus = 0;
    float maxStartAmmoBonus = 0;
    float experienceBonus = 0;
    float criticalChanceBonus = 0;
    float criticalBonus = 0;
    float skillCooldownReductionBonus = 0;
    float dollarDropBonus = 0;
    float envDollarDropChanceBonus = 0;
    float envDollarDropMin = 0;
    float envDollarDropMax = 0;

    // The field that a type names; none for the types without one.
    static float BonusContainer::*FieldOf(BonusType type);
    static BonusContainer Of(BonusType type, float value);

    BonusContainer& operator+=(const BonusContainer& other);
    BonusContainer& operator-=(const BonusContainer& other);
    BonusContainer& operator*=(float factor);
    // Lifts a negative value to 0 where the cap is positive. There is no upper bound.
    void Clamp(const BonusContainer& cap);

    void Describe(Engine::Fields& fields);
    bool operator==(const BonusContainer&) const = default;
};

inline BonusContainer operator+(BonusContainer a, const BonusContainer& b)
{
    return a += b;
}
inline BonusContainer operator-(BonusContainer a, const BonusContainer& b)
{
    return a -= b;
}
inline BonusContainer operator*(BonusContainer a, float factor)
{
    return a *= factor;
}

} // namespace Tovak
