/*
 * Turns the numbers that authors enter into what the game calculates with. Some upgrades answer
 * GetBonus with a container of bonuses, while the environment drop acts on the running game
 * through Enable. Values entered in a hundred become fractions at that point, so the fields
 * themselves, and the texts made from them, keep the authored numbers.
 */
#include "game/spare/fights/SpecialUpgrade.h"

#include "engine/content/Fields.h"
#include "engine/ui/Sprite.h"
#include "game/campaign/IInGameManager.h"
#include "game/core/ServiceProvider.h"

namespace Tovak {

namespace {

using Engine::RegisterAsset;

// Only the concrete kinds are registered, not their base, so a new kind needs a line of its own
// here.
const RegisterAsset<CriticalBulletSpecialUpgrade> specialCriticalBullet("CriticalBulletSpecialUpgrade");
const RegisterAsset<EnvironmentDropSpecialUpgrade> specialEnvironmentDrop("EnvironmentDropSpecialUpgrade");
const RegisterAsset<ExpBonusSpecialUpgrade> specialExpBonus("ExpBonusSpecialUpgrade");
const RegisterAsset<MaxHealthSpecialUpgrade> specialMaxHealth("MaxHealthSpecialUpgrade");
const RegisterAsset<MonsterDropSpecialUpgrade> specialMonsterDrop("MonsterDropSpecialUpgrade");
const RegisterAsset<StartingAmmoSpecialUpgrade> specialStartingAmmo("StartingAmmoSpecialUpgrade");
const RegisterAsset<WeaponReloadSpecialUpgrade> specialWeaponReload("WeaponReloadSpecialUpgrade");

} // namespace

void SpecialUpgrade::Describe(Engine::Fields& f)
{
    // The keys are strings apart from the members: Name fills _name, and renaming a member does
    // not rename its key. isActivated is left out because it is a state of play and not content.
    f("Name", _name)("LocalizedLabel", LocalizedLabel)("LocalizedDescription", LocalizedDescription);
    f("IconSprite", IconSprite)("PanelSprite", PanelSprite)("OverrideUpdades", OverrideUpdades);
}

BonusContainer CriticalBulletSpecialUpgrade::GetBonus() const
{
    BonusContainer bonus;
    // Both values go in as they are, without the division by a hundred that other upgrades make.
    bonus.criticalChanceBonus = CriticalRate;
    bonus.criticalBonus = CriticalBonus;
    return bonus;
}

void CriticalBulletSpecialUpgrade::Describe(Engine::Fields& f)
{
    // The shared fields come from the base. Without this call the label, description and sprites
    // of this kind would stay empty.
    SpecialUpgrade::Describe(f);
    f("CriticalRate", CriticalRate)("CriticalBonus", CriticalBonus);
}

void EnvironmentDropSpecialUpgrade::Enable(bool enable)
{
    // A rate of 25 is handed over as 0.25. The range and rate go along when switching off as well,
    // with enable telling which is meant.
    Service<IInGameManager>().SetEnvironmentDrop(DollarDropValueRange, DollarDropRate * 0.01f, enable);
}

std::vector<Engine::TextArgument> EnvironmentDropSpecialUpgrade::Parameters() const
{
    // Low end, high end, then rate, the last as authored: 25 and not 0.25. Texts rely on this
    // order.
    return {DollarDropValueRange[0], DollarDropValueRange[1], DollarDropRate};
}

void EnvironmentDropSpecialUpgrade::Describe(Engine::Fields& f)
{
    SpecialUpgrade::Describe(f);
    f("DollarDropValueRange", DollarDropValueRange)("DollarDropRate", DollarDropRate);
}

void ExpBonusSpecialUpgrade::Describe(Engine::Fields& f)
{
    SpecialUpgrade::Describe(f);
    f("ExpBonusRate", ExpBonusRate);
}

BonusContainer MaxHealthSpecialUpgrade::GetBonus() const
{
    // An addition of 15 becomes 0.15. The cast comes before the multiplication only to make the
    // change from int plain.
    return BonusContainer::Of(BonusType::HP, static_cast<float>(MaxHealthPercAddition) * 0.01f);
}

void MaxHealthSpecialUpgrade::Describe(Engine::Fields& f)
{
    SpecialUpgrade::Describe(f);
    f("MaxHealthPercAddition", MaxHealthPercAddition);
}

void MonsterDropSpecialUpgrade::Describe(Engine::Fields& f)
{
    SpecialUpgrade::Describe(f);
    f("MonsterDollarDropBonus", MonsterDollarDropBonus);
}

BonusContainer StartingAmmoSpecialUpgrade::GetBonus() const
{
    // A plain amount, not a percentage, so it is only converted and not scaled.
    return BonusContainer::Of(BonusType::MAX_START_AMMO, static_cast<float>(StartingMagazine));
}

void StartingAmmoSpecialUpgrade::Describe(Engine::Fields& f)
{
    SpecialUpgrade::Describe(f);
    f("StartingMagazine", StartingMagazine);
}

BonusContainer WeaponReloadSpecialUpgrade::GetBonus() const
{
    // A rate of 20 becomes a reload bonus of 0.2.
    return BonusContainer::Of(BonusType::RELOAD, WeaponReloadRate * 0.01f);
}

void WeaponReloadSpecialUpgrade::Describe(Engine::Fields& f)
{
    SpecialUpgrade::Describe(f);
    f("WeaponReloadRate", WeaponReloadRate);
}

} // namespace Tovak
