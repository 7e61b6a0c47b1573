/*
 * Turns a set of bonuses into rows of icon, percentage and colour. ShowBonuses fills the rows it
 * has from the first on, in a fixed order, and switches off the rest.
 */
#include "game/ui/screens/iteminfo/ItemWithBonusInfoUI.h"

#include "engine/content/Fields.h"
#include "engine/text/LocalizedNumber.h"
#include "engine/ui/Sprite.h"
#include "game/items/bonuses/BonusContainer.h"
#include "game/ui/framework/bonuses/BonusItemUI.h"

namespace Tovak {

void ItemWithBonusInfoUI::Describe(Engine::Fields& f)
{
    ItemInfoUI::Describe(f);
    f("bonusItems", bonusItems)("positiveColor", positiveColor)("negativeColor", negativeColor);
    f("meleeBonusSprite", meleeBonusSprite)("pistolBonusSprite", pistolBonusSprite);
    f("rifleBonusSprite", rifleBonusSprite)("rocketBonusSprite", rocketBonusSprite);
    f("shotgunBonusSprite", shotgunBonusSprite)("runBonusSprite", runBonusSprite);
    f("hpBonusSprite", hpBonusSprite)("rdBonusSprite", rdBonusSprite);
}

void ItemWithBonusInfoUI::ShowBonuses(const BonusContainer& bonus, std::string_view pattern)
{
    const std::pair<float, std::shared_ptr<Engine::Sprite>> ordered[] = {
        {bonus.meleeBonusPerc, meleeBonusSprite},   {bonus.pistolBonusPerc, pistolBonusSprite},
        {bonus.rifleBonusPerc, rifleBonusSprite},   {bonus.shotgunBonusPerc, shotgunBonusSprite},
        {bonus.rocketBonusPerc, rocketBonusSprite}, {bonus.runBonusPerc, runBonusSprite},
        {bonus.hpBonusPerc, hpBonusSprite},         {bonus.reduceDamageBonusPerc, rdBonusSprite}};
    size_t used = 0;
    // A bonus of 0 takes no row, and bonuses beyond the last row are left out. A value of 0.125
    // becomes 12.5 percent in the positive colour, -0.25 becomes -25 percent in the negative one.
    for (const auto& [value, icon] : ordered)
        if (value != 0 && used < bonusItems.size())
            bonusItems[used++]->Init(icon, Engine::LocalizedNumber(value * 100, pattern) + "%",
                                     (value > 0 ? positiveColor : negativeColor).Get());
    // Rows are kept between items, so those from used on must be switched off, or they would still
    // show an earlier item's bonuses.
    for (size_t i = 0; i < bonusItems.size(); ++i)
        bonusItems[i]->Object().SetActive(i < used);
}

} // namespace Tovak
