#pragma once

#include "game/core/input/IInputService.h"

namespace Tovak {

// Keyboard and mouse, without dashes and aiming: for trying out movement.
class PCInputService : public IInputService
{
public:
    float GetVerticalAxis() const override;
    float GetHorizontalAxis() const override;
    bool IsDash() const override;             // raises
    Engine::Vec3 DashVector() const override; // raises
    Engine::Vec3 InputVector() const override;
    bool IsAttack() const override; // the mouse button goes up

    // Never raised
    Engine::Event<const AttackInputArgs&>& OnAttackInput() override { return unused; }
    Engine::Event<Engine::Vec3>& OnDashInput() override { return unusedDash; }
    Engine::Event<const AttackInputArgs&>& OnHeavyAttack() override { return unused; }
    Engine::Event<const AttackInputArgs&>& OnHoldDownAttackJoystick() override { return unused; }
    Engine::Event<const AttackInputArgs&>& OnHoldDownHeavyAttackJoystick() override { return unused; }
    void RegisterMovementJoystick(JoysticInput&) override {}
    void RegisterAttackJoystick(AttackJoystickInput&) override {}

private:
    Engine::Event<const AttackInputArgs&> unused;
    Engine::Event<Engine::Vec3> unusedDash;
};

} // namespace Tovak
