#include "game/core/input/MouseAim.h"

#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/visual/Camera.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/core/camera/CameraTarget.h"
#include "game/core/input/AttackJoystickInput.h"

namespace Tovak {

namespace {

const Engine::RegisterComponent<MouseAim> registration("MouseAim");

constexpr float ChestHeight = 1; // metres; players point at bodies, not at feet
constexpr float HeroRadius = 0.6f;

} // namespace

void MouseAim::OnStart()
{
    Service<IEventAggregator>().Subscribe<OnSubMapExit>(this);
}

void MouseAim::OnUpdate()
{
    const auto& input = GetWorld().System<Engine::Input>();
    isAiming = isAiming || input.WasPressed(Engine::Key::RightMouse) || input.WasPressed(Engine::Key::F);
    if (!isAiming)
        return;
    isAiming = input.IsDown(Engine::Key::RightMouse) || input.IsDown(Engine::Key::F);
    auto& stick = *Find<AttackJoystickInput>();
    (isAiming ? stick.OnHoldDownAttackButton : stick.OnAttack)(Aim());
}

AttackInputArgs MouseAim::Aim() const
{
    const Engine::Camera* camera = Engine::Camera::Main();
    const auto* target = GetWorld().Find<CameraTarget>();
    const Engine::SceneObject* hero = target ? target->FollowTarget() : nullptr;
    if (!camera || !hero)
        return {};
    const Engine::Vec3 chest = hero->Position() + Engine::Vec3(0, ChestHeight, 0);
    const Engine::Vec2 pointer = GetWorld().System<Engine::Input>().PointerPosition();
    const Engine::Vec3 way = camera->ScreenToGround(pointer, chest.y) - chest;
    if (Engine::Length(way) < HeroRadius)
        return {};
    const Engine::Vec3 direction = Engine::Normalized(way);
    return {direction.x, direction.z};
}

} // namespace Tovak
