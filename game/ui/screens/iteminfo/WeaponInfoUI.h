#pragma once

#include "game/ui/screens/iteminfo/ItemInfoUI.h"

namespace Tovak {

class BonusItemUI;
class WeaponData;

class WeaponInfoUI : public ItemInfoUI
{
public:
    void Describe(Engine::Fields& fields) override;
    void InitSimple(std::shared_ptr<ItemData> itemData) override;

protected:
    std::shared_ptr<Engine::Sprite> Picture(const ItemData& itemData) const override;
    void RefreshValues() override;
    void ShowValues(const WeaponData& weapon, int minDamage, int maxDamage, std::string cooldown);
    void ShowFirstLevel(const WeaponData& weapon, std::string cooldown);

    Engine::Ref<BonusItemUI> damageItemUI, projectilesCountUI, rangeTextUI, cooldownUI;
    std::shared_ptr<Engine::Sprite> damageIconSprite, projectilesCountSprite, rangeIconSprite, cooldownSprite;
    Engine::LocalizedText cooldownLocalizedString;
};

} // namespace Tovak
