/*
 * Declares the skin bonuses in two views: the list to draw from and an index by guid, which
 * OnEnabled fills.
 */
#pragma once

#include "engine/content/Asset.h"
#include "game/items/data/GuidIndex.h"

#include <vector>

namespace Tovak {

class SkinBonusData;

class SkinBonusDataDatabase : public Engine::Asset
{
public:
    std::vector<std::shared_ptr<SkinBonusData>> skinBonuses; // what a reroll draws from
    std::shared_ptr<SkinBonusData> defaultSkinBonus;

    std::shared_ptr<SkinBonusData> DefaultSkinBonus() const { return defaultSkinBonus; }
    const std::vector<std::shared_ptr<SkinBonusData>>& GetAllSkinBonuses() const { return skinBonuses; }
    // After OnEnabled it has one entry more than the list, the default bonus, so don't draw from
    // it.
    const GuidIndex<SkinBonusData>& SkinBonusesDB() const { return skinBonusesDB; }

    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override;

private:
    GuidIndex<SkinBonusData> skinBonusesDB;
};

} // namespace Tovak
