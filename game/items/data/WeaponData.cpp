/*
 * Describes a weapon's settings to the content system and turns its model reference into an object
 * in the scene. InstatiateWeapon gets the template, hangs a copy under the given parent and hands
 * back the WeaponController found in it, or null, which the caller has to handle. Letting go of
 * the model is a separate step, ReleaseModel, which instantiating doesn't do.
 */
#include "game/items/data/WeaponData.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/ui/Sprite.h"
#include "game/combat/Effect.h"
#include "game/combat/WeaponController.h"
#include "game/core/ServiceProvider.h"
#include "game/items/IItemsService.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<WeaponData> registration("WeaponData");

} // namespace

std::shared_ptr<Engine::Sprite> WeaponData::CategoryIcon() const
{
    return Service<IItemsService>().GetWeaponCategoryIcon(SubType);
}

WeaponController* WeaponData::InstatiateWeapon(Engine::SceneObject* parentTransform)
{
    // The reference gives a general asset, so the cast yields null both when there is no asset and
    // when it isn't a template.
    const auto model = std::dynamic_pointer_cast<Engine::Template>(modelReference.GetAssetDirect());
    if (!model)
        return nullptr;
    Engine::SceneObject& object = model->Instantiate(parentTransform);
    if (auto* controller = object.FindInChildren<WeaponController>())
        return controller;
    object.Destroy(); // nobody could hide it
    return nullptr;
}

void WeaponData::ReleaseModel()
{
    modelReference.ReleaseAsset();
}

void WeaponData::Describe(Engine::Fields& f)
{
    // The item's own fields go first, then those that only a weapon has.
    ItemData::Describe(f);
    f("Quality", Quality)("SubType", SubType)("range", range)("DamageRange", DamageRange);
    f("ReloadTime", ReloadTime)("modelReference", modelReference.Reference())("effects", effects);
    f("icon", icon)("weaponInfoIcon", weaponInfoIcon)("weaponType", weaponType)("maxUseCount", maxUseCount);
    f("infiniteUses", infiniteUses)("spawnAtHand", spawnAtHand)("cooldown", cooldown);
    f("spreadAngle", spreadAngle)("projectilesPerAttack", projectilesPerAttack);
    f("delayBetweenProjectiles", delayBetweenProjectiles)("hasHeavyAttack", hasHeavyAttack);
    f("heavyAttackDamageMultiplier", heavyAttackDamageMultiplier)("heavyAttackCooldown", heavyAttackCooldown);
    f("heavyAttackProjectilesPerAttack", heavyAttackProjectilesPerAttack);
    f("heavyAttackDelayBetweenProjectiles", heavyAttackDelayBetweenProjectiles);
    f("heavyAttackSpreadAngle", heavyAttackSpreadAngle)("rangedWeaponType", rangedWeaponType);
    // A range of 5 to 8 passes, one of 8 to 5 doesn't.
    f.Check(DamageRange[0] <= DamageRange[1], "DamageRange", "the smaller number first");
}

} // namespace Tovak
