#include "game/ui/screens/hud/SkillButtonsController.h"

#include "engine/content/Fields.h"
#include "engine/ui/Sprite.h"
#include "engine/visual/Material.h"
#include "game/core/ServiceProvider.h"
#include "game/items/inventory/EquipedSkillSlot.h"
#include "game/ui/screens/hud/SkillButtonController.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<SkillButtonsController> registration("SkillButtonsController");
}

void SkillButtonsController::Describe(Engine::Fields& f)
{
    f("skillButtons", skillButtons)("disabledColor", disabledColor);
    f("disabledMaterial", disabledMaterial)("emptySprite", emptySprite);
}

void SkillButtonsController::SetupSkillButtons(const IInGameUIService::SkillButton& OnSkillButton,
                                               const IInGameUIService::SkillGate& CanActivateSkill,
                                               const std::vector<std::shared_ptr<EquipedSkillSlot>>& slots)
{
    for (size_t i = 0; i < std::min(slots.size(), skillButtons.size()); ++i)
        skillButtons[i]->Init(
            slots[i]->skill, static_cast<int>(i), OnSkillButton, CanActivateSkill, disabledColor, emptySprite,
            [this](const std::string& skillName) { OnSkillButtonActivated(skillName); }, disabledMaterial);
}

void SkillButtonsController::OnSkillButtonActivated(const std::string& skillName)
{
    Service<IInGameUIService>().DisplayBottomPopup(skillName);
}

} // namespace Tovak
