#include "game/combat/rules/EnvironmentWeaponTypeDamagePairs.h"

#include "engine/content/Fields.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<EnvironmentWeaponTypeDamagePairs>
    registration("EnvironmentWeaponTypeDamagePairs");

} // namespace

void WeaponTypeDamagePair::Describe(Engine::Fields& f)
{
    f("WeaponSubtype", WeaponSubtype)("Damage", Damage);
}

void EnvironmentWeaponTypeDamagePairs::Describe(Engine::Fields& f)
{
    f("DefaultDamage", DefaultDamage)("DamagePairs", DamagePairs);
}

} // namespace Tovak
