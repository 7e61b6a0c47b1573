/*
 * Declares the skill panel, which replaces the base's picture and description for owned skills and
 * previews alike.
 */
#pragma once

#include "game/ui/screens/iteminfo/ItemInfoUI.h"

namespace Tovak {

class SkillInfoUI : public ItemInfoUI
{
public:
    void InitSimple(std::shared_ptr<ItemData> itemData) override;

protected:
    std::shared_ptr<Engine::Sprite> Picture(const ItemData& itemData) const override;
    void RefreshValues() override;
};

} // namespace Tovak
