/*
 * Shows a weapon's damage, range, projectile count and cooldown, one line for each. An owned
 * weapon reports its own damage range, while a preview works it out in ShowFirstLevel from the
 * data and the quality's bonus for level 0. Both paths meet in ShowValues and differ only in where
 * the damage comes from.
 */
#include "game/ui/screens/iteminfo/WeaponInfoUI.h"

#include "engine/content/Fields.h"
#include "engine/math/Math.h"
#include "engine/text/LocalizedNumber.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/items/IItemsService.h"
#include "game/items/data/WeaponData.h"
#include "game/items/data/WeaponQualityDataDatabase.h"
#include "game/items/owned/Weapon.h"
#include "game/ui/framework/bonuses/BonusItemUI.h"

namespace Tovak {

namespace {

const Engine::RegisterComponent<WeaponInfoUI> registration("WeaponInfoUI");

// The bonus is a fraction of the damage, and the cast drops what is behind the point: damage 15
// with a bonus of 0.25 gives 3.75 + 15 = 18.75, which becomes 18.
int Grown(int damage, float bonus)
{
    const float added = bonus * static_cast<float>(damage);
    return static_cast<int>(added + static_cast<float>(damage));
}

} // namespace

void WeaponInfoUI::Describe(Engine::Fields& f)
{
    ItemInfoUI::Describe(f);
    f("damageItemUI", damageItemUI)("projectilesCountUI", projectilesCountUI)("rangeTextUI", rangeTextUI);
    f("cooldownUI", cooldownUI)("damageIconSprite", damageIconSprite);
    f("projectilesCountSprite", projectilesCountSprite)("rangeIconSprite", rangeIconSprite);
    f("cooldownSprite", cooldownSprite)("cooldownLocalizedString", cooldownLocalizedString);
}

std::shared_ptr<Engine::Sprite> WeaponInfoUI::Picture(const ItemData& itemData) const
{
    return dynamic_cast<const WeaponData&>(itemData).weaponInfoIcon;
}

void WeaponInfoUI::RefreshValues()
{
    const auto& weapon = dynamic_cast<const Weapon&>(*item);
    // The owned weapon's range is shown as it comes; Grown is for previews alone.
    const IntRange damage = weapon.GetDamageRange();
    ShowValues(*weapon.WeaponData, damage[0], damage[1],
               cooldownLocalizedString.Get({weapon.WeaponData->ReloadTime}));
}

void WeaponInfoUI::InitSimple(std::shared_ptr<ItemData> itemData)
{
    ItemInfoUI::InitSimple(itemData);
    const auto& weapon = dynamic_cast<const WeaponData&>(*itemData);
    ShowFirstLevel(weapon, cooldownLocalizedString.Get({weapon.ReloadTime}));
}

// Rounded down, where an owned weapon rounds up.
void WeaponInfoUI::ShowFirstLevel(const WeaponData& weapon, std::string cooldown)
{
    const float bonus =
        Service<IItemsService>().WeaponsQualityDB().GetDamagePercentageBonus(0, weapon.Quality);
    // Both ends grow by the same bonus, and each is rounded on its own.
    ShowValues(weapon, Grown(weapon.DamageRange[0], bonus), Grown(weapon.DamageRange[1], bonus),
               std::move(cooldown));
}

void WeaponInfoUI::ShowValues(const WeaponData& weapon, int minDamage, int maxDamage, std::string cooldown)
{
    const Engine::Color white{1, 1, 1, 1};
    // All four lines are filled again at each opening and each Refresh, so nothing of an earlier
    // weapon stays.
    damageItemUI->Init(damageIconSprite, std::to_string(minDamage) + " - " + std::to_string(maxDamage),
                       white);
    rangeTextUI->Init(rangeIconSprite, Engine::LocalizedNumber(weapon.range), white);
    projectilesCountUI->Init(projectilesCountSprite, std::to_string(weapon.projectilesPerAttack), white);
    cooldownUI->Init(cooldownSprite, std::move(cooldown), white);
}

} // namespace Tovak
