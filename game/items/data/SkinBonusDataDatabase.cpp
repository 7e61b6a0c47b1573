/*
 * Indexes by guid the bonuses that can be drawn, together with the default one, which is kept
 * apart from them.
 */
#include "game/items/data/SkinBonusDataDatabase.h"

#include "engine/content/Fields.h"
#include "game/items/data/SkinBonusData.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<SkinBonusDataDatabase> registration("SkinBonusDataDatabase");

} // namespace

void SkinBonusDataDatabase::OnEnabled()
{
    skinBonusesDB = IndexByGuid<SkinBonusData>(skinBonuses);
    // The default can thus be found by guid though no reroll draws it. It raises if the default's
    // guid is in the list already.
    AddToIndex(skinBonusesDB, defaultSkinBonus);
    for (const auto& bonus : skinBonuses)
        if (bonus->IsDefault) // it would come back locked after the next start
            throw std::runtime_error(bonus->Name() + " is a default bonus and can't be drawn");
}

void SkinBonusDataDatabase::Describe(Engine::Fields& f)
{
    f("skinBonuses", skinBonuses)("defaultSkinBonus", defaultSkinBonus);
    f.Check(!skinBonuses.empty(), "skinBonuses", "at least one bonus to draw");
    // OnEnabled reads the guid through this pointer, so it has to be set.
    f.Check(defaultSkinBonus != nullptr, "defaultSkinBonus", "the bonus of a new skin");
}

} // namespace Tovak
