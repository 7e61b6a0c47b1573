#pragma once

#include "engine/scene/Ref.h"
#include "game/core/input/IInputService.h"

namespace Tovak {

// The two sticks on the screen.
class JoystickPackInputService : public Engine::Trackable, public IInputService
{
public:
    float GetVerticalAxis() const override;
    float GetHorizontalAxis() const override;
    bool IsDash() const override;
    Engine::Vec3 DashVector() const override;
    Engine::Vec3 InputVector() const override;
    bool IsAttack() const override;
    AttackInputArgs Pointed() const override;

    Engine::Event<const AttackInputArgs&>& OnAttackInput() override { return onAttackInput; }
    Engine::Event<Engine::Vec3>& OnDashInput() override { return onDashInput; }
    Engine::Event<const AttackInputArgs&>& OnHeavyAttack() override { return onHeavyAttack; }
    Engine::Event<const AttackInputArgs&>& OnHoldDownAttackJoystick() override { return onHoldDown; }
    Engine::Event<const AttackInputArgs&>& OnHoldDownHeavyAttackJoystick() override
    {
        return onHoldDownHeavy;
    }

    void RegisterMovementJoystick(JoysticInput& joystick) override;
    void RegisterAttackJoystick(AttackJoystickInput& joystick) override;

private:
    Engine::Ref<JoysticInput> movementJoystick;
    Engine::Ref<AttackJoystickInput> attackJoystick;
    Engine::Event<const AttackInputArgs&> onAttackInput, onHoldDown;
    Engine::Event<Engine::Vec3> onDashInput;
    Engine::Event<const AttackInputArgs&> onHeavyAttack, onHoldDownHeavy; // no stick raises them
};

} // namespace Tovak
