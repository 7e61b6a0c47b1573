/*
 * Turns an equipable's configured bonuses into a BonusContainer, raw or scaled to a level.
 * GetBonus starts from GetBonusRaw and takes the level limit and top multiplier from the shared
 * progression config.
 */
#include "game/items/data/EquipableData.h"

#include "engine/content/Fields.h"
#include "engine/ui/Sprite.h"
#include "game/items/IItemsService.h"
#include "game/items/data/EquipablesProgressionConfig.h"
#include "game/items/data/LevelCurve.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<EquipableData> registration("EquipableData");

} // namespace

BonusContainer EquipableData::GetBonusRaw() const
{
    BonusContainer bonus;
    bonus.meleeBonusPerc = meleeBonus;
    bonus.pistolBonusPerc = pistolBonus;
    bonus.rifleBonusPerc = rifleBonus;
    bonus.shotgunBonusPerc = shotgunBonus;
    bonus.rocketBonusPerc = rocketBonus;
    bonus.runBonusPerc = runBonus;
    bonus.hpBonusPerc = hpBonus;
    return bonus;
}

BonusContainer EquipableData::GetBonus(int level, const IItemsService& itemsService) const
{
    const auto& config = itemsService.EquipablesProgressionConfig();
    const auto multiplier = static_cast<float>(config.MaxLevelBonusMultiplier);
    const BonusContainer first = GetBonusRaw();
    const BonusContainer last = first * multiplier;
    // Moves in a straight line from the raw bonus to its multiple. With a raw bonus of 10 and a
    // multiplier of 3 the ends are 10 and 30, so a LevelShare of 0.5 gives 20.
    return first + (last - first) * LevelShare(level, config.MaxEquipableLevel);
}

void EquipableData::Describe(Engine::Fields& f)
{
    // The base class lists its own fields, which would be missing without this call.
    ItemData::Describe(f);
    f("EquipableType", EquipableType)("EquipableInfoIcon", EquipableInfoIcon)("meleeBonus", meleeBonus);
    f("pistolBonus", pistolBonus)("rifleBonus", rifleBonus)("shotgunBonus", shotgunBonus);
    f("rocketBonus", rocketBonus)("runBonus", runBonus)("hpBonus", hpBonus);
}

} // namespace Tovak
