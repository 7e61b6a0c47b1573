/*
 * Shows a skill with its own icon and a description that comes from the owned skill or, in a
 * preview, from the data for level 0.
 */
#include "game/ui/screens/iteminfo/SkillInfoUI.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/items/skills/Skill.h"
#include "game/items/skills/SkillData.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<SkillInfoUI> registration("SkillInfoUI");
}

std::shared_ptr<Engine::Sprite> SkillInfoUI::Picture(const ItemData& itemData) const
{
    return dynamic_cast<const SkillData&>(itemData).SkillInfoIcon;
}

void SkillInfoUI::RefreshValues()
{
    descriptionText->SetText(dynamic_cast<const Skill&>(*item).GetDescription());
}

void SkillInfoUI::InitSimple(std::shared_ptr<ItemData> itemData)
{
    ItemInfoUI::InitSimple(itemData);
    // Must follow the base call, which writes the general description into the same label.
    descriptionText->SetText(dynamic_cast<const SkillData&>(*itemData).GetDescription(0));
}

} // namespace Tovak
