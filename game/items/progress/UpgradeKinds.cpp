/*
 * Registers the upgrade kinds as content assets and holds the overrides of those kinds that do
 * more than feed one stat. A bonus override writes its level-scaled share into a container owned
 * by the caller, so one container can pass through many upgrades in turn. The Describe overrides
 * let the base list its fields first and then add their own.
 */
#include "game/items/progress/UpgradeKinds.h"

#include "engine/content/Fields.h"
#include "engine/text/LocalizedNumber.h"
#include "engine/ui/Sprite.h"

namespace Tovak {

namespace {

using Engine::RegisterAsset;

// These objects exist for their constructors, which run during static initialization. Each name is
// spelled out because several of the types are only aliases of one template.
const RegisterAsset<AttackDamageUpgrade> attackDamage("AttackDamageUpgrade");
const RegisterAsset<DamageReductionUpgrade> damageReduction("DamageReductionUpgrade");
const RegisterAsset<MaxHealthAdditionUpgrade> maxHealthAddition("MaxHealthAdditionUpgrade");
const RegisterAsset<MaxHealthUpgrade> maxHealth("MaxHealthUpgrade");
const RegisterAsset<CriticalChangeUpgrade> critical("CriticalChangeUpgrade");
const RegisterAsset<EnvironmentDropUpgrade> environmentDrop("EnvironmentDropUpgrade");
const RegisterAsset<MonsterDollarDropUpgrade> monsterDrop("MonsterDollarDropUpgrade");
const RegisterAsset<ReloadReductionUpgrade> reload("ReloadReductionUpgrade");
const RegisterAsset<SkillCooldownReductionUpgrade> skillCooldown("SkillCooldownReductionUpgrade");
const RegisterAsset<StartingAmmoUpgrade> startingAmmo("StartingAmmoUpgrade");
const RegisterAsset<XpUpgrade> xp("XpUpgrade");
const RegisterAsset<SpeedUpgrade> speed("SpeedUpgrade");
const RegisterAsset<WeaponRangeUpgrade> weaponRange("WeaponRangeUpgrade");

} // namespace

void CriticalChangeUpgrade::GetBonusContainer(BonusContainer& bonusContainer) const
{
    // The base call adds Value per level to criticalBonus; the chance is a second, separate stat.
    // With 0.02 per level, level 3 adds 0.06 to criticalChanceBonus.
    StatUpgrade::GetBonusContainer(bonusContainer);
    bonusContainer.criticalChanceBonus += CriticalChancePercPerLevel * static_cast<float>(Level());
}

void CriticalChangeUpgrade::Describe(Engine::Fields& f)
{
    UpgradeData::Describe(f);
    f("CriticalChancePercPerLevel", CriticalChancePercPerLevel);
}

std::string EnvironmentDropUpgrade::GetDescriptionText(int level) const
{
    return GetLocalizedDescription(level).Get(
        {DollarAmountRange[0], DollarAmountRange[1], GetValueText(level, false)});
}

void EnvironmentDropUpgrade::GetBonusContainer(BonusContainer& bonusContainer) const
{
    StatUpgrade::GetBonusContainer(bonusContainer);
    // Both ends are assigned, not added, so they replace whatever range the container held before.
    bonusContainer.envDollarDropMin = static_cast<float>(Level() * DollarAmountRange[0]);
    bonusContainer.envDollarDropMax = static_cast<float>(Level() * DollarAmountRange[1]);
}

void EnvironmentDropUpgrade::Describe(Engine::Fields& f)
{
    UpgradeData::Describe(f);
    f("DollarAmountRange", DollarAmountRange);
}

std::string MonsterDollarDropUpgrade::GetDescriptionText(int level) const
{
    // Shows the plain Value with its suffix; only the choice of text depends on the level.
    return GetLocalizedDescription(level).Get({Engine::LocalizedNumber(Value) + Suffix});
}

void XpUpgrade::GetBonusContainer(BonusContainer& bonusContainer) const
{
    bonusContainer.experienceBonus += ExpBonusRate * static_cast<float>(Level());
}

void XpUpgrade::Describe(Engine::Fields& f)
{
    UpgradeData::Describe(f);
    f("ExpBonusRate", ExpBonusRate);
}

} // namespace Tovak
