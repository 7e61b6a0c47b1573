/*
 * Turns the fractions of a skin bonus into a BonusContainer, as they stand or raised for a
 * complete set. Both ways run through GetBonus, so the fields are copied in one place.
 */
#include "game/items/data/SkinBonusData.h"

#include "engine/content/Fields.h"
#include "game/core/ServiceProvider.h"
#include "game/items/IItemsService.h"
#include "game/items/data/SkinDataDatabase.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<SkinBonusData> registration("SkinBonusData");

} // namespace

BonusContainer SkinBonusData::GetBonus(bool isSet) const
{
    // The service is asked only for a complete set, so the raw bonus can be had without it.
    const float set = isSet ? Service<IItemsService>().SkinsDB().skinSetBonus : 0;
    // With a set bonus of 0.2, a value of 0.1 becomes 0.12, and -0.1 becomes -0.08, because the
    // absolute amount is added. With 0 the value stays as it is.
    const auto magnified = [set](float value) {
        const float more = value * set;
        return value + std::abs(more); // a weakness shrinks
    };
    BonusContainer bonus;
    bonus.meleeBonusPerc = magnified(MeleeBonus);
    bonus.pistolBonusPerc = magnified(PistolBonus);
    bonus.rifleBonusPerc = magnified(RifleBonus);
    bonus.shotgunBonusPerc = magnified(ShotgunBonus);
    bonus.rocketBonusPerc = magnified(RocketBonus);
    bonus.runBonusPerc = magnified(RunBonus);
    bonus.hpBonusPerc = magnified(HpBonus);
    bonus.reduceDamageBonusPerc = magnified(ReduceDamageBonus);
    return bonus;
}

BonusContainer SkinBonusData::GetBonusRaw() const
{
    return GetBonus(false);
}

void SkinBonusData::Describe(Engine::Fields& f)
{
    f("guid", guid)("Index", Index)("MeleeBonus", MeleeBonus)("PistolBonus", PistolBonus);
    f("RifleBonus", RifleBonus)("ShotgunBonus", ShotgunBonus)("RocketBonus", RocketBonus);
    f("RunBonus", RunBonus)("HpBonus", HpBonus)("ReduceDamageBonus", ReduceDamageBonus);
    f("IsDefault", IsDefault);
    f.Check(guid != 0, "guid", "the bonus's own number, above 0");
}

} // namespace Tovak
