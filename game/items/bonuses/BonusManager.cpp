#include "game/items/bonuses/BonusManager.h"

#include "engine/content/Fields.h"

namespace Tovak {

namespace {

const Engine::RegisterComponent<BonusManager> registration("BonusManager");

} // namespace

float BonusManager::GetBonus(BonusType bonusType) const
{
    const auto field = BonusContainer::FieldOf(bonusType);
    return field ? total.*field : 0;
}

float BonusManager::GetWeaponBonus(WeaponSubType weaponSubType) const
{
    switch (weaponSubType) {
    case WeaponSubType::MELEE:
        return total.meleeBonusPerc;
    case WeaponSubType::PISTOL:
        return total.pistolBonusPerc;
    case WeaponSubType::RIFLE:
        return total.rifleBonusPerc;
    case WeaponSubType::SHOTGUN:
        return total.shotgunBonusPerc;
    case WeaponSubType::ROCKET:
        return total.rocketBonusPerc;
    default:
        return 0;
    }
}

void BonusManager::AddBonus(const BonusContainer& bonus)
{
    bonuses[BonusSource::TEMP] += bonus;
    Recalculate();
}

void BonusManager::AddBonus(BonusType bonusType, float value)
{
    if (bonusType != BonusType::NONE)
        AddBonus(BonusContainer::Of(bonusType, value));
}

void BonusManager::RemoveBonus(const BonusContainer& bonus)
{
    AddBonus(bonus * -1);
}

void BonusManager::RemoveBonus(BonusType bonusType, float value)
{
    AddBonus(bonusType, -value);
}

void BonusManager::SetBonus(BonusSource source, const BonusContainer& bonus)
{
    bonuses[source] = bonus;
    Recalculate();
}

void BonusManager::_Reset()
{
    SetBonus(BonusSource::TEMP, {});
}

void BonusManager::Recalculate()
{
    total = {};
    for (const auto& [source, bonus] : bonuses)
        total += bonus;
    total.Clamp(maxBonus);
    const BonusContainer now = total; // a listener may change it again
    onBonusUpdated(now);
}

void BonusManager::Describe(Engine::Fields& f)
{
    f("maxBonus", maxBonus);
}

} // namespace Tovak
