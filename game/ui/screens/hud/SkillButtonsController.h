#pragma once

#include "engine/scene/Component.h"
#include "game/ui/screens/hud/IInGameUIService.h"

namespace Engine {
class Material;
class Sprite;
} // namespace Engine

namespace Tovak {

class SkillButtonController;

// The buttons of the equipped skills.
class SkillButtonsController : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;

    void SetupSkillButtons(const IInGameUIService::SkillButton& OnSkillButton,
                           const IInGameUIService::SkillGate& CanActivateSkill,
                           const std::vector<std::shared_ptr<EquipedSkillSlot>>& slots);

private:
    void OnSkillButtonActivated(const std::string& skillName);

    std::vector<Engine::Ref<SkillButtonController>> skillButtons; // one for each slot
    Engine::Color disabledColor{0.5f, 0.5f, 0.5f, 1};
    std::shared_ptr<Engine::Material> disabledMaterial;
    std::shared_ptr<Engine::Sprite> emptySprite;
};

} // namespace Tovak
