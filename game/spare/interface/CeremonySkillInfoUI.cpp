/*
 * Shows a skill as it is at its first level, from data that Init stores before RefreshValues reads
 * it.
 */
#include "game/spare/interface/CeremonySkillInfoUI.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/items/skills/SkillData.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<CeremonySkillInfoUI> registration("CeremonySkillInfoUI");
}

void CeremonySkillInfoUI::Init(std::shared_ptr<SkillData> skillData)
{
    this->skillData = std::move(skillData);
    ShowItem(*this->skillData);
    RefreshValues();
}

void CeremonySkillInfoUI::RefreshValues()
{
    // Levels count from 0 here, so description 0 goes with LVL1.
    descriptionText->SetText(skillData->GetDescription(0));
    levelText->SetText("LVL1");
}

} // namespace Tovak
