#pragma once

#include "engine/net/NetworkObject.h"
#include "game/core/input/IInputService.h"
#include "game/multiplayer/autoplay/FightingWay.h"

namespace Tovak::Test {

// A player's thumbs, who goes for whoever is nearest.
class Fighter : public Engine::Trackable, public IInputService
{
public:
    bool rests = false; // stays where he is

    float GetVerticalAxis() const override { return InputVector().z; }
    float GetHorizontalAxis() const override { return InputVector().x; }
    bool IsDash() const override { return false; }
    Engine::Vec3 DashVector() const override { return Engine::Vec3(0); }
    Engine::Vec3 InputVector() const override { return rests ? Engine::Vec3(0) : way.Walk(); }
    bool IsAttack() const override { return false; }

    Engine::Event<const AttackInputArgs&>& OnAttackInput() override { return attack; }
    Engine::Event<Engine::Vec3>& OnDashInput() override { return dash; }
    Engine::Event<const AttackInputArgs&>& OnHeavyAttack() override { return others; }
    Engine::Event<const AttackInputArgs&>& OnHoldDownAttackJoystick() override { return others; }
    Engine::Event<const AttackInputArgs&>& OnHoldDownHeavyAttackJoystick() override { return others; }
    void RegisterMovementJoystick(JoysticInput&) override {}
    void RegisterAttackJoystick(AttackJoystickInput&) override {}

    void Frame()
    {
        way.Think(1.0f / 60);
        if (!way.Strikes())
            return;
        const Engine::Vec3 aim = Engine::Normalized(way.Target() - way.Own()->GetTransform().Position());
        attack({.Horizontal = aim.x, .Vertical = aim.z});
    }

private:
    FightingWay way;
    Engine::Event<const AttackInputArgs&> attack, others;
    Engine::Event<Engine::Vec3> dash;
};

} // namespace Tovak::Test
