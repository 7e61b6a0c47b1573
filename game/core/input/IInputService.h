#pragma once

#include "engine/scene/Event.h"
#include "game/core/IService.h"
#include "game/core/input/InputData.h"

namespace Tovak {

class AttackJoystickInput;
class JoysticInput;

// The player's movement and attacks, whatever device they come from.
class IInputService : public IService
{
public:
    virtual float GetVerticalAxis() const = 0;
    virtual float GetHorizontalAxis() const = 0;
    virtual bool IsDash() const = 0;
    virtual Engine::Vec3 DashVector() const = 0;
    virtual Engine::Vec3 InputVector() const = 0;
    virtual bool IsAttack() const = 0;
    virtual AttackInputArgs Pointed() const { return {}; } // by a mouse, while keys are used

    virtual Engine::Event<const AttackInputArgs&>& OnAttackInput() = 0;
    virtual Engine::Event<Engine::Vec3>& OnDashInput() = 0;
    virtual Engine::Event<const AttackInputArgs&>& OnHeavyAttack() = 0;
    virtual Engine::Event<const AttackInputArgs&>& OnHoldDownAttackJoystick() = 0;
    virtual Engine::Event<const AttackInputArgs&>& OnHoldDownHeavyAttackJoystick() = 0;

    virtual void RegisterMovementJoystick(JoysticInput& joystick) = 0;
    virtual void RegisterAttackJoystick(AttackJoystickInput& joystick) = 0;
};

} // namespace Tovak
