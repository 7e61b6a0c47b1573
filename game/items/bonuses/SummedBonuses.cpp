/*
 * Answers queries from a ready total and reduces the ways of adding and removing to AddBonus with
 * a container and SetBonus, which derived classes supply. Those are expected to end in SetTotal,
 * which clamps, stores and announces.
 */
#include "game/items/bonuses/SummedBonuses.h"

namespace Tovak {

float SummedBonuses::GetBonus(BonusType bonusType) const
{
    const auto field = BonusContainer::FieldOf(bonusType);
    return field ? total.*field : 0;
}

float SummedBonuses::GetWeaponBonus(WeaponSubType weaponSubType) const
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

void SummedBonuses::AddBonus(BonusType bonusType, float value)
{
    // NONE ends here, without a new sum or event. Other types without a field go on as an all-zero
    // container.
    if (bonusType != BonusType::NONE)
        AddBonus(BonusContainer::Of(bonusType, value));
}

void SummedBonuses::RemoveBonus(const BonusContainer& bonus)
{
    // Removal adds the negative, so float rounding can leave a tiny remainder.
    AddBonus(bonus * -1);
}

void SummedBonuses::RemoveBonus(BonusType bonusType, float value)
{
    AddBonus(bonusType, -value);
}

void SummedBonuses::_Reset()
{
    // Replaces the temporary part with zeros; the other sources keep theirs.
    SetBonus(BonusSource::TEMP, {});
}

void SummedBonuses::SetTotal(BonusContainer sum)
{
    sum.Clamp(maxBonus);
    total = sum;
    // Listeners get the local copy, which stays the same even if one of them causes total to be
    // replaced meanwhile.
    onBonusUpdated(sum); // a listener may change the total again
}

} // namespace Tovak
