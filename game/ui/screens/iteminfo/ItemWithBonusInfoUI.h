#pragma once

#include "engine/ui/ThemeColor.h"
#include "game/ui/screens/iteminfo/ItemInfoUI.h"

#include <string_view>
#include <vector>

namespace Tovak {

class BonusItemUI;
struct BonusContainer;

// Base of the panels that list an item's bonuses, one line for each.
class ItemWithBonusInfoUI : public ItemInfoUI
{
public:
    void Describe(Engine::Fields& fields) override;

protected:
    void ShowBonuses(const BonusContainer& bonus, std::string_view pattern = "+#.##;-#.##;0");

    std::vector<Engine::Ref<BonusItemUI>> bonusItems;
    Engine::ThemeColor positiveColor, negativeColor;
    std::shared_ptr<Engine::Sprite> meleeBonusSprite, pistolBonusSprite, rifleBonusSprite, rocketBonusSprite,
        shotgunBonusSprite, runBonusSprite, hpBonusSprite, rdBonusSprite;
};

} // namespace Tovak
