/*
 * Declares the panel for equipable items, which adds their own picture and their bonuses to the
 * base's display.
 */
#pragma once

#include "game/ui/screens/iteminfo/ItemWithBonusInfoUI.h"

namespace Tovak {

class EquipableInfoUI : public ItemWithBonusInfoUI
{
public:
    void InitSimple(std::shared_ptr<ItemData> itemData) override;

protected:
    std::shared_ptr<Engine::Sprite> Picture(const ItemData& itemData) const override;
    void RefreshValues() override;
};

} // namespace Tovak
