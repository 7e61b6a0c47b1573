/*
 * Gives the user of a skill an extra weapon and attacks with it. Init builds the weapon for the
 * skill's level and equips it, ActivateSkill selects it by guid and performs the attack, and
 * Dispose takes it off again.
 */
#include "game/items/skills/WeaponSkillData.h"

#include "engine/content/Fields.h"
#include "game/combat/IAttackSkillManager.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/owned/Weapon.h"
#include "game/items/skills/Skill.h"
#include "game/items/skills/SkillDamage.h"
#include "game/items/skills/SkillOwner.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<WeaponSkillData> registration("WeaponSkillData");

} // namespace

void WeaponSkillData::Describe(Engine::Fields& f)
{
    SkillData::Describe(f);
    f("minDamageRange", minDamageRange)("maxDamageRange", maxDamageRange)("weaponData", weaponData);
    // Init, Dispose and ActivateSkill use weaponData without testing it, so they depend on its
    // being set.
    f.Check(weaponData != nullptr, "weaponData", "the name of a WeaponData");
}

void WeaponSkillData::Init(Inventory& ownerInventory, Skill& skill)
{
    const SkillDamage damage{minDamageRange, maxDamageRange};
    // The lambda holds its own copy of the ranges, so the weapon can roll damage without reaching
    // back into this data. The level is the skill's at this moment; a level-up replaces the weapon
    // by way of Dispose and Init.
    ownerInventory.EquipSkillWeapon(std::make_shared<Weapon>(
        weaponData, skill.Level, [damage](int level, WeaponQuality) { return damage.RollBonus(level); }));
}

void WeaponSkillData::Dispose(Inventory& ownerInventory)
{
    ownerInventory.UnequipSkillWeapon(*weaponData);
}

void WeaponSkillData::ActivateSkill(int level, Engine::SceneObject& owner, Engine::AudioSource* audioSource)
{
    SkillData::ActivateSkill(level, owner, audioSource);
    // The weapon is made active before the attack is performed. Each of the two components is
    // looked up separately, so a missing one does not stop the other's step.
    if (auto* inventory = PartOfSkillOwner<Inventory>(owner))
        inventory->SetActiveSkillWeapon(weaponData->guid);
    if (auto* skills = PartOfSkillOwner<IAttackSkillManager>(owner))
        skills->PerformWeaponSkill(weaponData->guid);
}

float WeaponSkillData::GetWeaponDamagePercFromLevel(int level, WeaponQuality) const
{
    return SkillDamage{minDamageRange, maxDamageRange}.RollBonus(level);
}

std::string WeaponSkillData::GetDescription(int level) const
{
    const IntRange factors = SkillDamage{minDamageRange, maxDamageRange}.At(level);
    return LocalizedDescription.Get({factors[0], factors[1]});
}

} // namespace Tovak
