#pragma once

#include "engine/scene/Component.h"
#include "game/core/input/InputData.h"

namespace Tovak {

// Gathers what the player wants of the hero into one snapshot a frame.
class PlayerInputManager : public Engine::Component
{
public:
    void OnEnabled() override;
    void OnUpdate() override;
    void OnDisabled() override;

    const InputData& Input() const { return input; }
    // Forgets whatever was pressed before.
    void Activate(bool active);
    void OnWeaponButton(int index);
    void OnSkillButton(int index);

private:
    void OnAttackInput(const AttackInputArgs& aim);
    void OnDashInput(Engine::Vec3 direction);

    InputData input;
    InputData latched; // what came since the last snapshot; without the movement
    bool isActive = false;
};

} // namespace Tovak
