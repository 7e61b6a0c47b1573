/*
 * Finds the price of one sold copy from the item's class. Weapons are priced by quality, from a
 * list, while skills and accessories have one flat rate each.
 */
#include "game/items/data/SellDatabase.h"

#include "engine/content/Fields.h"
#include "game/items/data/EquipableData.h"
#include "game/items/data/WeaponData.h"
#include "game/items/skills/SkillData.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<SellDatabase> registration("SellDatabase");

} // namespace

int SellDatabase::GetRate(const ItemData& itemData) const
{
    // The first entry with the weapon's quality counts.
    if (const auto* weapon = dynamic_cast<const WeaponData*>(&itemData)) {
        for (const WeaponSellData& entry : weaponSellDatas)
            if (entry.Quality == weapon->Quality)
                return entry.Rate;
        // A weapon of an unlisted quality ends here and isn't tried as another kind.
        return 0;
    }
    if (dynamic_cast<const SkillData*>(&itemData))
        return skillSellRate;
    // Whatever is none of the three classes, a hero for instance, gives 0.
    return dynamic_cast<const EquipableData*>(&itemData) ? accessorySellRate : 0;
}

void SellDatabase::Describe(Engine::Fields& f)
{
    f("weaponSellDatas", weaponSellDatas)("accessorySellRate", accessorySellRate);
    f("skillSellRate", skillSellRate)("paymentType", paymentType);
}

void SellDatabase::WeaponSellData::Describe(Engine::Fields& f)
{
    f("Quality", Quality)("Rate", Rate);
}

} // namespace Tovak
