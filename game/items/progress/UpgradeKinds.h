/*
 * Defines the upgrade kinds as classes that write level-scaled amounts into a BonusContainer.
 * Kinds that feed a single float are aliases of one template, whose parameter picks the field at
 * compile time. The others derive from that template, or straight from UpgradeData, and override
 * what differs.
 */
#pragma once

#include "game/items/bonuses/BonusContainer.h"
#include "game/items/data/IntRange.h"
#include "game/items/progress/UpgradeData.h"

namespace Tovak {

// Most upgrades add their value to one stat.
template <float BonusContainer::*Stat> class StatUpgrade : public UpgradeData
{
public:
    void GetBonusContainer(BonusContainer& bonusContainer) const override
    {
        // Value 0.05 at level 4 adds 0.2 to the chosen field. It adds, so shares from other
        // upgrades stay in place.
        bonusContainer.*Stat += Value * static_cast<float>(Level());
    }
};

using AttackDamageUpgrade = StatUpgrade<&BonusContainer::attackDmgBonus>;
using DamageReductionUpgrade = StatUpgrade<&BonusContainer::reduceDamageBonusPerc>;
using MaxHealthAdditionUpgrade = StatUpgrade<&BonusContainer::hpBonusAdd>;
using MaxHealthUpgrade = StatUpgrade<&BonusContainer::hpBonusPerc>;
using ReloadReductionUpgrade = StatUpgrade<&BonusContainer::reloadSpeedReductionBonus>;
using SkillCooldownReductionUpgrade = StatUpgrade<&BonusContainer::skillCooldownReductionBonus>;
using StartingAmmoUpgrade = StatUpgrade<&BonusContainer::maxStartAmmoBonus>;
using SpeedUpgrade = StatUpgrade<&BonusContainer::runBonusPerc>;
using WeaponRangeUpgrade = StatUpgrade<&BonusContainer::weaponRangeBonus>;

// More critical hits, and harder ones.
class CriticalChangeUpgrade : public StatUpgrade<&BonusContainer::criticalBonus>
{
public:
    // Goes to criticalChanceBonus, while the inherited Value goes to criticalBonus.
    float CriticalChancePercPerLevel = 0;
    void GetBonusContainer(BonusContainer& bonusContainer) const override;
    void Describe(Engine::Fields& fields) override;
};

// Dollars in destroyed props.
class EnvironmentDropUpgrade : public StatUpgrade<&BonusContainer::envDollarDropChanceBonus>
{
public:
    // Index 0 is the low end and 1 the high end; {2, 5} at level 3 gives a range of 6 to 15.
    IntRange DollarAmountRange{0, 0}; // for each level
    std::string GetDescriptionText(int level) const override;
    void GetBonusContainer(BonusContainer& bonusContainer) const override;
    void Describe(Engine::Fields& fields) override;
};

// More dollars from defeated enemies.
class MonsterDollarDropUpgrade : public StatUpgrade<&BonusContainer::dollarDropBonus>
{
public:
    // Only the text differs; the bonus is the template's sum.
    std::string GetDescriptionText(int level) const override;
};

// More experience.
class XpUpgrade : public UpgradeData
{
public:
    // With 0.1, level 3 adds 0.3 to experienceBonus. Value plays no part in that bonus.
    float ExpBonusRate = 0;
    void GetBonusContainer(BonusContainer& bonusContainer) const override;
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
