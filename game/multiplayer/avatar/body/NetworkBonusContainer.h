#pragma once

#include "game/items/bonuses/BonusContainer.h"

namespace Tovak {

// The bonuses that count in a match, as they travel. What only the campaign knows, such as experience and
// drops, is left out.
struct NetworkBonusContainer
{
    float meleeBonusPerc = 0, pistolBonusPerc = 0, rifleBonusPerc = 0, shotgunBonusPerc = 0;
    float rocketBonusPerc = 0, runBonusPerc = 0, hpBonusPerc = 0, reduceDamageBonusPerc = 0;
    float attackDmgBonus = 0, weaponRangeBonus = 0, reloadSpeedReductionBonus = 0, maxStartAmmoBonus = 0;
    float criticalChanceBonus = 0, criticalBonus = 0, hpBonusAdd = 0, skillCoolddownReductionBonus = 0;

    NetworkBonusContainer() = default;
    NetworkBonusContainer(const BonusContainer& bonus);
    operator BonusContainer() const;

    NetworkBonusContainer& operator+=(const NetworkBonusContainer& other);
    NetworkBonusContainer& operator-=(const NetworkBonusContainer& other);
    NetworkBonusContainer& operator*=(float factor);
    bool IsSound() const;                            // all of them are numbers
    void LimitTo(const NetworkBonusContainer& most); // from 0
};

inline NetworkBonusContainer operator+(NetworkBonusContainer a, const NetworkBonusContainer& b)
{
    return a += b;
}
inline NetworkBonusContainer operator-(NetworkBonusContainer a, const NetworkBonusContainer& b)
{
    return a -= b;
}
inline NetworkBonusContainer operator*(NetworkBonusContainer a, float factor)
{
    return a *= factor;
}

} // namespace Tovak
